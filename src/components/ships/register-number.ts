import { Component, inject, input, output, signal } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { Refusal } from '../../providers/server/refusal';
import type { RegisteredShip } from '../../providers/ships/registered-ship';
import { ShipRegisterProvider } from '../../providers/ships/ship-register';
import { TextField } from '../forms/text-field';

/** Gives the user time to type: each number costs a request. */
const TYPING_PAUSE = 1500;
const SHORTEST_NUMBER = 4;

/** A ship's register number. Once it has been typed, the register tells what it knows of the ship. */
@Component({
  selector: 'register-number',
  imports: [TextField],
  template: `
    <text-field
      [control]="control()"
      label="Ship register Number"
      placeholder="Type Ship register Number"
      message="Please enter a valid register Number."
      (input)="lookUp()"
    />
    @if (isAsking()) {
      <p role="status">Looking the number up in the ship register…</p>
    }
  `,
  styles: `
    p {
      margin: 4px 0 0;
      color: var(--quiet-text);
    }
  `,
})
export class RegisterNumber {
  readonly control = input.required<FormControl<string>>();
  /** The number has changed: an answer to it may come. */
  readonly asked = output();
  readonly found = output<RegisteredShip>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly register = inject(ShipRegisterProvider);
  private readonly questions = new LatestOnly();
  protected readonly isAsking = signal(false);

  /** Nobody waits for the register any more. */
  cancel(): void {
    this.questions.drop();
    this.isAsking.set(false);
  }

  protected async lookUp(): Promise<void> {
    const isLatest = this.questions.begin();
    this.asked.emit();
    this.isAsking.set(false);
    await new Promise((resolve) => setTimeout(resolve, TYPING_PAUSE));
    const number = this.control().value.trim();
    if (!isLatest() || number.length < SHORTEST_NUMBER) return;
    this.isAsking.set(true);
    const ship = await this.register.lookUp(number);
    if (!isLatest()) return;
    this.isAsking.set(false);
    if (ship instanceof Refusal) await this.appManager.tell(ship);
    else if (ship) this.found.emit(ship);
  }
}
