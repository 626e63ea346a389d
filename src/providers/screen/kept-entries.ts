import { ElementRef, Injectable, computed, effect, inject, untracked } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { Subject, asapScheduler, auditTime, firstValueFrom, fromEvent, startWith, throttleTime } from 'rxjs';
import { AppConstants } from '../../models/app-constants';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { Drawers } from '../device/drawers';
import { AppManagerProvider } from './app-manager';
import { NavigationProvider, type OpenedPage } from './navigation';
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
  enter: (entries: Values<F>) => void = (entries) => fillIn(form, entries),
): void {
  const kept = inject(KeptEntries);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const named = computed(name);
  effect((onCleanup) => {
    const drawer = named();
    if (!drawer) return;
    const closing = new AbortController();
    onCleanup(() => closing.abort());
    untracked(() => kept.follow({ form, name: drawer, enter, element: nativeElement, closing: closing.signal }));
  });
}

interface FollowedForm<F extends Fields> {
  readonly form: FormGroup<F>;
  readonly name: string;
  readonly enter: (entries: Values<F>) => void;
  readonly element: HTMLElement;
  /** Until then it is followed. */
  readonly closing: AbortSignal;
}

/** Where the user was when something was unsaved. */
interface WayBack {
  readonly pages: readonly OpenedPage[];
  readonly form: string;
  /** Where the photo belongs that was being taken. */
  readonly awaited?: { readonly drawer: readonly string[]; readonly field: string };
}

/** What a form holds that isn't saved, and the field for which a photo is being taken. */
interface Unsaved {
  readonly drawer: readonly string[];
  readonly element: HTMLElement;
  readonly awaited?: string;
}

const WAYS_BACK = ['ways back'];

/** Keeps the unsaved entries of forms on the device, and finds the way back to them. Pages use `keepEntries`. */
@Injectable({ providedIn: 'root' })
export class KeptEntries {
  private readonly drawers = inject(Drawers);
  private readonly navigation = inject(NavigationProvider);
  private readonly restored = new Subject<void>();
  /** By the names of their forms, the latest last. */
  private readonly unsaved = new Map<string, Unsaved>();
  private isBack = false;
  private storing: Promise<void> = Promise.resolve();

  constructor() {
    const appManager = inject(AppManagerProvider);
    // A page may hold many forms.
    this.restored.pipe(throttleTime(3000)).subscribe(() => appManager.showToast(BACK_AGAIN, 'top'));
    // Phones end applications that aren't in view, for example while the camera is.
    document.addEventListener('visibilitychange', () => this.unsaved.size > 0 && this.storeWayBack());
  }

  /** Entries belong to one tab of the browser: another one that shows the same form waits. */
  follow<F extends Fields>(followed: FollowedForm<F>): void {
    const { name, closing: signal } = followed;
    const drawer = ['entries', AppConstants.USERNAME, name];
    const keep = () => this.keep(drawer, followed);
    const keeping = navigator.locks?.request(drawer.join('/'), { signal }, keep) ?? keep();
    // Without them the form does its work all the same.
    keeping.catch((reason: unknown) => {
      if (!signal.aborted) console.warn(reason);
    });
  }

  /**
   * After the start: opens the pages again on which something unsaved waits for the user. `photoLeftBehind` hands over the
   * photo that was being taken when the application ended.
   */
  async goBack(photoLeftBehind: () => Promise<string | undefined>): Promise<void> {
    if (this.isBack) return;
    this.isBack = true;
    const { USERNAME } = AppConstants;
    const ways = (await this.drawers.read(WAYS_BACK).catch(() => ({}))) as Record<string, WayBack>;
    const way = ways[USERNAME];
    if (!way || !(await isFree(way.form))) return;
    // If a page can't be shown any more, the next start is an ordinary one.
    await this.drawers.put(WAYS_BACK, { [USERNAME]: undefined });
    const photo = way.awaited && (await photoLeftBehind().catch(() => undefined));
    if (way.awaited && photo) {
      await this.drawers.put(way.awaited.drawer, { [way.awaited.field]: new ChosenFile(photo) });
    }
    await this.navigation.openAll(way.pages);
  }

  private async keep<F extends Fields>(drawer: readonly string[], followed: FollowedForm<F>): Promise<void> {
    const { form, enter, element, closing } = followed;
    let kept = await this.drawers.read(drawer);
    if (closing.aborted) return;
    const entries = Object.entries(kept).filter(([field]) => form.controls[field]?.pristine);
    if (entries.length > 0) {
      enter(Object.fromEntries(entries) as Values<F>);
      this.restored.next();
    }
    // A control gets its value first and is marked as changed then.
    const changes = form.events.pipe(startWith(undefined), auditTime(0, asapScheduler)).subscribe(() => {
      const entered = changedFields(form);
      void this.drawers.put(drawer, differences(kept, entered)).catch(console.warn);
      const awaited = Object.keys(form.controls).find((field) => form.controls[field]?.pending);
      const isUnsaved = awaited !== undefined || Object.keys(entered).length > 0;
      this.noteWayBack(drawer, isUnsaved ? { drawer, element, awaited } : undefined);
      kept = entered;
    });
    await firstValueFrom(fromEvent(closing, 'abort'));
    changes.unsubscribe();
    this.noteWayBack(drawer, undefined);
    await this.drawers.empty(drawer);
  }

  private noteWayBack(drawer: readonly string[], unsaved: Unsaved | undefined): void {
    const form = drawer.join('/');
    const former = this.unsaved.get(form);
    if (Boolean(former) === Boolean(unsaved) && former?.awaited === unsaved?.awaited) return;
    if (unsaved) this.unsaved.set(form, unsaved);
    else this.unsaved.delete(form);
    this.storeWayBack();
  }

  /** One after the other: a way takes a while to be found, and would be stored after all is saved. */
  private storeWayBack(): void {
    const store = async () => {
      const all = [...this.unsaved.values()];
      const latest = all.find(({ awaited }) => awaited) ?? all.at(-1);
      const way = latest && (await this.wayTo(latest));
      await this.drawers.put(WAYS_BACK, { [AppConstants.USERNAME]: way });
    };
    this.storing = this.storing.then(store).catch(console.warn);
  }

  private async wayTo({ drawer, element, awaited: field }: Unsaved): Promise<WayBack> {
    const pages = await this.navigation.pathTo(element);
    return { form: drawer.join('/'), pages, awaited: field === undefined ? undefined : { drawer, field } };
  }
}

/** Whether no other tab of the browser has the form open. */
async function isFree(form: string): Promise<boolean> {
  return (await navigator.locks?.request(form, { ifAvailable: true }, async (lock) => lock !== null)) ?? true;
}

/** What has to be written; an absent value is to be removed. */
function differences(former: Record<string, unknown>, entered: Record<string, unknown>): Record<string, unknown> {
  const fields = Object.keys({ ...former, ...entered }).filter((field) => former[field] !== entered[field]);
  return Object.fromEntries(fields.map((field) => [field, entered[field]]));
}
