import { Component, booleanAttribute, computed, input, model } from '@angular/core';
import { betweenCommas } from '../../providers/formats/lists';

/** A line of a list to tick. */
export interface Tick {
  readonly text: string;
  readonly isTicked: boolean;
}

/** A list of texts to tick, for dialogs. */
@Component({
  selector: 'tick-list',
  template: `
    @if (canTickAll()) {
      <label class="all">
        <input type="checkbox" [checked]="areAllTicked()" (change)="tickAll()" />
        {{ areAllTicked() ? 'Deselect all' : 'Select all' }}
      </label>
    }
    @for (line of ticks(); track $index) {
      <label><input type="checkbox" [checked]="line.isTicked" (change)="toggle(line)" />{{ line.text }}</label>
    }
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 56px;
      border-bottom: 1px solid var(--ion-border-color);
      line-height: 1.25;
    }

    .all {
      font-weight: 700;
    }

    input {
      flex: none;
      width: 26px;
      height: 26px;
      margin: 0;
      accent-color: var(--hull);
    }
  `,
})
export class TickList {
  readonly ticks = model.required<readonly Tick[]>();
  readonly canTickAll = input(false, { transform: booleanAttribute });

  protected readonly areAllTicked = computed(() => this.ticks().every(({ isTicked }) => isTicked));

  protected tickAll(): void {
    const isTicked = !this.areAllTicked();
    this.ticks.update((lines) => lines.map(({ text }) => ({ text, isTicked })));
  }

  protected toggle(toggled: Tick): void {
    this.ticks.update((lines) =>
      lines.map((line) => (line === toggled ? { ...line, isTicked: !line.isTicked } : line)),
    );
  }
}

/** Ticks those of the texts that were chosen before. The choice has commas between them, and they may hold some themselves. */
export function ticksOf(texts: readonly string[], chosen = ''): readonly Tick[] {
  const known = enclosed(chosen);
  return texts.map((text) => ({ text, isTicked: known.includes(enclosed(text)) }));
}

export function tickedTexts(ticks: readonly Tick[]): string[] {
  return ticks.flatMap(({ text, isTicked }) => (isTicked ? text : []));
}

function enclosed(text: string): string {
  return `,${betweenCommas(text).join()},`;
}
