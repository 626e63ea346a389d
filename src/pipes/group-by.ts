import { Pipe, PipeTransform } from '@angular/core';

interface Dated<E> {
  readonly date: string;
  readonly events: readonly E[];
}

/** Brings together the events of groups that share a date, or whatever field is named. */
@Pipe({ name: 'groupByDate' })
export class GroupByPipe implements PipeTransform {
  transform<E>(groups?: readonly Dated<E>[] | null, field = 'date'): Dated<E>[] {
    const events = new Map<string, E[]>();
    for (const group of groups ?? []) {
      const date = String(Reflect.get(group, field));
      events.set(date, [...(events.get(date) ?? []), ...group.events]);
    }
    return Array.from(events, ([date, events]) => ({ date, events }));
  }
}
