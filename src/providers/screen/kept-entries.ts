import { Injectable, computed, effect, inject, untracked } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { Subject, asapScheduler, auditTime, firstValueFrom, fromEvent, startWith, throttleTime } from 'rxjs';
import { AppConstants } from '../../models/app-constants';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { Drawers } from '../device/drawers';
import { AppManagerProvider } from './app-manager';
import { type Fields, type Values, changedFields, fillIn } from './changed-fields';

const BACK_AGAIN = 'What you had entered here is back. It isn’t saved yet.';

/**
 * For the constructor of a page or of a part of it: what the user has entered into the form comes back, files included,
 * when the page was reloaded or the phone has ended the application meanwhile. It is dropped once the form is pristine
 * again, and with the page.
 *
 *     keepEntries(this.form, () => `check ${this.materialId()}`);
 *
 * The name tells which form it is, and of which record; empty as long as the form doesn't show the record yet. A form
 * whose controls come and go enters the values itself.
 */
export function keepEntries<F extends Fields>(
  form: FormGroup<F>,
  name: () => string,
  enter: (entries: Partial<Values<F>>) => void = (entries) => fillIn(form, entries),
): void {
  const kept = inject(KeptEntries);
  const named = computed(name);
  effect((onCleanup) => {
    const drawer = named();
    if (!drawer) return;
    const closing = new AbortController();
    onCleanup(() => closing.abort());
    untracked(() => kept.follow(form, [AppConstants.USERNAME, drawer], enter, closing.signal));
  });
}

/** Keeps the unsaved entries of forms on the device. Pages use `keepEntries`. */
@Injectable({ providedIn: 'root' })
export class KeptEntries {
  private readonly drawers = inject(Drawers);
  private readonly restored = new Subject<void>();

  constructor() {
    const appManager = inject(AppManagerProvider);
    // A page may hold many forms.
    this.restored.pipe(throttleTime(3000)).subscribe(() => appManager.showToast(BACK_AGAIN, 'top'));
  }

  /** Until the signal. Entries belong to one tab of the browser: another one that shows the same form waits. */
  follow<F extends Fields>(
    form: FormGroup<F>,
    drawer: readonly string[],
    enter: (entries: Partial<Values<F>>) => void,
    closing: AbortSignal,
  ): void {
    const keep = () => this.keep(form, drawer, enter, closing);
    const keeping = navigator.locks?.request(drawer.join('/'), { signal: closing }, keep) ?? keep();
    // Without them the form does its work all the same.
    keeping.catch((reason: unknown) => {
      if (!closing.aborted) console.warn(reason);
    });
  }

  private async keep<F extends Fields>(
    form: FormGroup<F>,
    drawer: readonly string[],
    enter: (entries: Partial<Values<F>>) => void,
    closing: AbortSignal,
  ): Promise<void> {
    let kept = await this.drawers.read(drawer);
    if (closing.aborted) return;
    const entries = Object.entries(kept).filter(([field]) => form.controls[field]?.pristine);
    if (entries.length > 0) {
      enter(Object.fromEntries(entries.map(([field, value]) => [field, revived(value)])) as Partial<Values<F>>);
      this.restored.next();
    }
    // A control gets its value first and is marked as changed then.
    const changes = form.events.pipe(startWith(undefined), auditTime(0, asapScheduler)).subscribe(() => {
      const entered = changedFields(form);
      void this.drawers.put(drawer, differences(kept, entered)).catch(console.warn);
      kept = entered;
    });
    await firstValueFrom(fromEvent(closing, 'abort'));
    changes.unsubscribe();
    await this.drawers.empty(drawer);
  }
}

/** What has to be written; an absent value is to be removed. */
function differences(former: Record<string, unknown>, entered: Record<string, unknown>): Record<string, unknown> {
  const fields = Object.keys({ ...former, ...entered }).filter((field) => former[field] !== entered[field]);
  return Object.fromEntries(fields.map((field) => [field, entered[field]]));
}

/** The device gives back plain values. */
function revived(value: unknown): unknown {
  const isFile = value instanceof Object && 'content' in value && 'thumbnail' in value;
  return isFile ? Object.assign(new ChosenFile(''), value) : value;
}
