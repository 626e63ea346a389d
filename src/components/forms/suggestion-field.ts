import { Component, booleanAttribute, computed, effect, input, linkedSignal, output, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldFrame, FormField } from './form-field';

/** So much room a list of suggestions wants below its field. */
const LIST_HEIGHT = 220;
const GAP = 8;

/** A text with suggestions; any other text may be typed as well. */
@Component({
  selector: 'suggestion-field',
  imports: [FieldFrame, ReactiveFormsModule],
  templateUrl: './suggestion-field.html',
  styleUrl: './suggestion-field.scss',
})
export class SuggestionField extends FormField {
  readonly choices = input.required<readonly string[]>();
  /** Whether the texts may take several lines. */
  readonly isLong = input(false, { transform: booleanAttribute });
  /** The text, when a suggestion is picked, when the field is left, and before Enter sends the form. */
  readonly settled = output<string>();

  protected readonly listId = `${this.id}-suggestions`;
  protected readonly isOpen = signal(false);
  protected readonly opensAbove = signal(false);
  /** In pixels, where it opens. */
  protected readonly room = signal(LIST_HEIGHT);
  protected readonly suggested = computed(() => {
    const wanted = (this.value() ?? '').toLowerCase();
    return this.choices().filter((choice) => choice.toLowerCase().includes(wanted));
  });
  /** Place of the suggestion that the arrow keys have reached, -1 for none. */
  protected readonly reached = linkedSignal({ source: this.suggested, computation: () => -1 });

  constructor() {
    super();
    effect(() => {
      const option = document.getElementById(`${this.listId}-${this.reached()}`);
      option?.scrollIntoView({ block: 'nearest' });
    });
  }

  protected open(field: HTMLElement): void {
    const { top, bottom } = field.getBoundingClientRect();
    const page = field.closest('ion-content')?.getBoundingClientRect() ?? document.body.getBoundingClientRect();
    const buttons = field.closest('form')?.querySelector('.footer-bar')?.getBoundingClientRect();
    const end = Math.min(page.bottom, window.visualViewport?.height ?? innerHeight, buttons?.top || Infinity);
    const [above, below] = [top - page.top, end - bottom];
    this.opensAbove.set(below < LIST_HEIGHT && above > below);
    this.room.set((this.opensAbove() ? above : below) - GAP);
    this.isOpen.set(true);
  }

  protected choose(choice: string): void {
    this.control().setValue(choice);
    this.control().markAsDirty();
    this.isOpen.set(false);
    this.settled.emit(choice);
  }

  protected leave(): void {
    this.isOpen.set(false);
    this.settled.emit(this.value());
  }

  protected pressKey(event: KeyboardEvent): void {
    const reached = this.suggested()[this.reached()];
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      this.moveBy(event.key === 'ArrowDown' ? 1 : -1);
    } else if (event.key === 'Enter' && this.isOpen() && reached !== undefined) {
      this.choose(reached);
    } else if (event.key === 'Escape' && this.isOpen()) {
      this.isOpen.set(false);
      event.stopPropagation();
    } else if (event.key !== 'Enter' || !this.isLong()) {
      return;
    }
    event.preventDefault();
  }

  private moveBy(step: 1 | -1): void {
    this.isOpen.set(true);
    const last = this.suggested().length - 1;
    this.reached.update((reached) => Math.min(Math.max(reached + step, 0), last));
  }
}
