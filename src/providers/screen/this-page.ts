import { DestroyRef, ElementRef, afterNextRender, inject } from '@angular/core';
import type { PageName, PageParameters, PageResults } from '../../models/page-parameters';
import { LeavingProvider, type MayLeave } from './leaving';
import { NavigationProvider } from './navigation';

type ResultArguments<N extends PageName> = N extends keyof PageResults ? [result?: PageResults[N]] : [];

/** What a page can do with itself, wherever it stands: on the stack, in a dialog or in a popover. */
interface ThisPage<N extends PageName> {
  /** Closes exactly this page and hands the result to its opener. */
  close(...result: ResultArguments<N>): Promise<void>;
  /** For a dialog: what its opener gets in whatever way the dialog is left from now on. */
  handBack(...result: ResultArguments<N>): void;
  /** What the page begins with when it is opened again after a restart, where that isn't what it was opened with. */
  reopenWith(parameters: Partial<PageParameters[N]>): Promise<void>;
  /** Whether no other page of the stack lies over it. */
  isTop(): Promise<boolean>;
}

/** For a field of a page's class: `private readonly page = thisPage<'PopoverPage'>()`. */
export function thisPage<N extends PageName>(): ThisPage<N> {
  const navigation = inject(NavigationProvider);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  return {
    close: (...[result]) => navigation.close(nativeElement, result),
    handBack: (...[result]) => navigation.handBack(nativeElement, result),
    reopenWith: (parameters) => navigation.noteInputs(nativeElement, parameters),
    isTop: () => navigation.isTop(nativeElement),
  };
}

/**
 * For the constructor of a page or of a part of it: while `isUnsaved` holds, the ways out of the page ask first. The
 * question is a text with "Confirm" and "Cancel", or the page's own way of asking.
 */
export function askBeforeLeaving(isUnsaved: () => boolean, question: string | MayLeave): void {
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const forget = inject(LeavingProvider).watch({ element: nativeElement, isUnsaved, question });
  inject(DestroyRef).onDestroy(forget);
}

/**
 * For the constructor of a dialog: once something is entered, only its buttons close it. People tap beside a dialog to be
 * rid of the keyboard.
 */
export function stayOpenWith(isEntered: () => boolean): void {
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  afterNextRender(() => {
    const dialog = nativeElement.closest('ion-modal');
    if (dialog) dialog.canDismiss = async (_answer, role) => role !== 'backdrop' || !isEntered();
  });
}
