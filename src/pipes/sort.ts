import { Pipe, PipeTransform } from '@angular/core';

interface SortRule<T> {
  property: keyof T;
  /** 1 rising, -1 falling; absent leaves the list as it is. */
  order?: 1 | -1;
}

/**
 * Sorts the list itself, so that a row's number on screen is its place in the screen's own list.
 * Texts compare by character code; records without the field come last.
 */
@Pipe({ name: 'sort' })
export class SortPipe implements PipeTransform {
  transform<T>(list: T[] | null | undefined, { property, order }: SortRule<T>): T[] {
    if (!list) return [];
    if (!order) return list;
    return list.sort((a, b) => compare(a[property], b[property], order));
  }
}

function compare<V>(a: V, b: V, order: 1 | -1): number {
  if (a == null || b == null) return Number(a == null) - Number(b == null);
  if (a === b) return 0;
  return a < b ? -order : order;
}
