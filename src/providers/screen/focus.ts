import { Injectable } from '@angular/core';

/** What takes the focus inside a component that doesn't itself. */
const FOCUSABLE = 'button, a[href], input, select, textarea, [tabindex]';
const HEADING = 'h1, h2, h3, .caption';
const OVERLAY_ENDS = ['ionAlertDidDismiss', 'ionModalDidDismiss'];

/** Keeps the place of those who work without a mouse, or without seeing the screen. */
@Injectable({ providedIn: 'root' })
export class Focus {
  /** What had the focus last of all that stands on a page, or the nearest heading once it has gone. */
  private place?: HTMLElement;
  private hasGone = false;
  /** Where the user was on each page when another one came over it. */
  private readonly places = new WeakMap<HTMLElement, HTMLElement>();

  constructor() {
    document.addEventListener('focusin', ({ target }) => this.note(target as HTMLElement));
    new MutationObserver((changes) => this.follow(changes)).observe(document.body, { childList: true, subtree: true });
    for (const end of OVERLAY_ENDS) document.addEventListener(end, () => setTimeout(() => this.findAgain()));
  }

  leave(page: HTMLElement | undefined): void {
    const { place } = this;
    if (!page || !place || !page.contains(place)) return;
    // Safari gives a pressed button no focus. Back in the field before it, an iPhone would open its keyboard.
    if (place.matches('input, textarea') && place !== document.activeElement) this.places.delete(page);
    else this.places.set(page, place);
  }

  /** Goes on where the page was left, or begins with its heading. */
  comeTo(page: HTMLElement | undefined): void {
    if (!page || page.contains(document.activeElement)) return;
    const place = this.places.get(page);
    // An overlay that is still going away takes the focus back, and loses it.
    this.place = place?.isConnected ? place : (page.querySelector<HTMLElement>(HEADING) ?? undefined);
    this.comeBack();
  }

  /** After what lay over the page, such as the menu. */
  comeBack(): void {
    putFocusOn(this.place);
  }

  /**
   * An overlay gives the focus back to what had it before, which may have gone with another overlay. A phone that leaves
   * buttons without it would bring up its keyboard for the last field.
   */
  private findAgain(): void {
    if (document.activeElement === document.body && !this.place?.matches('input, textarea')) this.comeBack();
  }

  private note(element: HTMLElement): void {
    if (!element.closest('ion-nav')) return;
    this.place = element;
    this.hasGone = false;
  }

  /** A dialog may still lie over the page from which something is deleted: then the focus comes with its end. */
  private follow(changes: readonly MutationRecord[]): void {
    const { place } = this;
    if (place && !place.isConnected) {
      const change = changes.find(({ removedNodes }) => [...removedNodes].some((node) => isPartWith(node, place)));
      if (change) {
        this.place = headingNear(change);
        this.hasGone = true;
      }
    }
    if (!this.hasGone || document.activeElement !== document.body) return;
    this.hasGone = false;
    putFocusOn(this.place);
  }
}

/** Where a whole page goes, the next one takes the focus. */
function isPartWith(node: Node, place: HTMLElement): boolean {
  return node.contains(place) && !(node as HTMLElement).classList.contains('ion-page');
}

function headingNear({ nextSibling, previousSibling, target }: MutationRecord): HTMLElement | undefined {
  const surroundings: (Node | null)[] = [nextSibling, previousSibling];
  for (let node: Node | null = target; node; node = node.parentNode) surroundings.push(node);
  for (const part of surroundings) {
    const heading = part instanceof HTMLElement && part.isConnected && part.querySelector<HTMLElement>(HEADING);
    if (heading && heading.checkVisibility()) return heading;
  }
  return undefined;
}

function putFocusOn(element: HTMLElement | undefined): void {
  if (!element) return;
  if (element.matches(HEADING)) element.tabIndex = -1;
  const inner = element.tabIndex < 0 && element.shadowRoot?.querySelector<HTMLElement>(FOCUSABLE);
  (inner || element).focus({ preventScroll: true });
}
