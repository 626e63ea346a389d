import { DestroyRef, inject } from '@angular/core';

/**
 * Tells the answer to the latest question from those to older ones, and from one that comes after its page has gone:
 *
 *     const isLatest = this.searches.begin();
 *     const ships = await …;
 *     if (!isLatest()) return;
 */
export class LatestOnly {
  private latest?: object;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.drop());
  }

  begin(): () => boolean {
    const question = (this.latest = {});
    return () => this.latest === question;
  }

  /** Nobody waits for an answer any more. */
  drop(): void {
    this.latest = undefined;
  }
}
