import { Injectable, signal } from '@angular/core';

/** A screen reader hears only what changes, also where the same is to be said again. */
const PAUSE = 100;

/** Says aloud, to those who use a screen reader, what others see happen. */
@Injectable({ providedIn: 'root' })
export class Announcer {
  readonly text = signal('');

  say(text: string): void {
    this.text.set('');
    setTimeout(() => this.text.set(text), PAUSE);
  }
}
