import { Component, afterRenderEffect, computed, input, linkedSignal, output, signal, viewChild } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';

let instances = 0;

/** A text field with suggestions; any other text may be typed as well. */
@Component({
  selector: 'search-input',
  imports: [IonInput],
  templateUrl: './search-input.html',
  styleUrl: './search-input.scss',
})
export class SearchInputComponent {
  /** The text to start with; a new one replaces what the field holds. */
  readonly searchKey = input<string | null>();
  readonly data = input<readonly string[] | null>();
  /** Despite its name: true lets the user edit the field. */
  readonly isdisable = input<boolean | null>();
  /** The field's caption. */
  readonly label = input<string>();
  /** The field's text, sent when a suggestion is picked and when the field is left. */
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix -- the name by which every form knows it
  readonly onBlurEvent = output<{ value: string }>();

  protected readonly _keyword = linkedSignal(() => this.searchKey() ?? '');
  protected readonly result = computed(() => this.filterItems(this._keyword()));
  protected readonly isShow = signal(false);
  protected readonly _isBlank = signal(false);
  /** Place of the suggestion that the arrow keys have reached, -1 for none. */
  protected readonly reached = linkedSignal({ source: this.result, computation: () => -1 });
  protected readonly listId = `suggestions-${instances++}`;
  private readonly field = viewChild.required(IonInput);

  constructor() {
    afterRenderEffect(() => void this.describeField(this.isShow(), this.reached(), this._isBlank()));
  }

  protected showListItem(): void {
    this._isBlank.set(false);
    this.isShow.set(true);
  }

  protected hideListItem(): void {
    this.isShow.set(false);
  }

  protected doSearch(text: string): void {
    this._keyword.set(text);
    this.isShow.set(true);
  }

  protected setField(item: string): void {
    this._keyword.set(item);
    this.hideListItem();
    this.emitData();
  }

  protected checkError(): void {
    this.hideListItem();
    this.emitData();
    this._isBlank.set(this._keyword() === '');
  }

  protected pressKey(event: KeyboardEvent): void {
    const reached = this.result()[this.reached()];
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      this.moveBy(event.key === 'ArrowDown' ? 1 : -1);
    } else if (event.key === 'Enter' && this.isShow() && reached !== undefined) {
      this.setField(reached);
    } else if (event.key === 'Escape' && this.isShow()) {
      this.hideListItem();
      event.stopPropagation();
    } else {
      return;
    }
    event.preventDefault();
  }

  private filterItems(key: string): readonly string[] {
    const wanted = key.toLowerCase();
    return (this.data() ?? []).filter((item) => item.toLowerCase().includes(wanted));
  }

  private moveBy(step: 1 | -1): void {
    this.isShow.set(true);
    const last = this.result().length - 1;
    this.reached.update((reached) => Math.min(Math.max(reached + step, 0), last));
  }

  private emitData(): void {
    this.onBlurEvent.emit({ value: this._keyword() });
  }

  /** Tells assistive technology what goes on: Ionic passes attributes on to its field at the start only. */
  private async describeField(isOpen: boolean, reached: number, isBlank: boolean): Promise<void> {
    const field = await this.field().getInputElement();
    field.setAttribute('aria-invalid', String(isBlank));
    field.setAttribute('aria-expanded', String(isOpen));
    const option = isOpen && document.getElementById(`${this.listId}-${reached}`);
    if (!option) return field.removeAttribute('aria-activedescendant');
    field.setAttribute('aria-activedescendant', option.id);
    option.scrollIntoView({ block: 'nearest' });
  }
}
