import {
  Component,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  effect,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from './page-header';
import { WizardSteps } from './wizard-steps';

const SECOND_PRESS = 400;

/**
 * A page of numbered steps, one of them in view. Put the steps inside; all of them live as long as the page. Buttons
 * directly inside it stand in the header:
 *
 *     <wizard-frame #wizard [heading]="title()" [steps]="['General details', 'Client']">
 *       <general-details [hidden]="wizard.step() !== 1" (saved)="wizard.goTo(2)" />
 *
 * Its numbers lead back to the steps that have been reached. Each step says itself what it has unsaved, by `askBeforeLeaving`.
 */
@Component({
  selector: 'wizard-frame',
  imports: [IonContent, PageHeader, WizardSteps],
  template: `
    <page-header [heading]="heading()" [subheading]="subheading()">
      <ng-content select="ion-button" />
      <wizard-steps
        below
        [count]="steps().length"
        [current]="step()"
        [furthest]="furthest()"
        (chosen)="current.set($event)"
      />
    </page-header>
    <ion-content>
      <div class="page" [class.settling]="isSettling()">
        <h2 #title class="section-title" tabindex="-1">{{ steps()[step() - 1] }}</h2>
        <ng-content />
      </div>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }

    .settling {
      pointer-events: none;
    }
  `,
})
export class WizardFrame {
  readonly heading = input.required<string>();
  readonly subheading = input('');
  /** The names of the steps. */
  readonly steps = input.required<readonly string[]>();
  /** Whether all steps are open from the beginning. */
  readonly isComplete = input(false, { transform: booleanAttribute });

  private readonly content = viewChild.required(IonContent);
  private readonly title = viewChild.required<ElementRef<HTMLElement>>('title');
  protected readonly furthest = linkedSignal(() => (this.isComplete() ? this.steps().length : 1));
  protected readonly current = signal(1);
  /** The next step's button stands where the last one was pressed: a second press isn't meant for it. */
  protected readonly isSettling = signal(false);
  /** The number of the step in view. */
  readonly step = this.current.asReadonly();

  constructor() {
    effect(() => {
      if (this.step()) void this.content().scrollToTop();
    });
    // The button that led on has gone with its step.
    afterRenderEffect(() => {
      if (this.step() && !document.activeElement?.checkVisibility()) this.title().nativeElement.focus();
    });
  }

  goTo(step: number): void {
    this.isSettling.set(true);
    setTimeout(() => this.isSettling.set(false), SECOND_PRESS);
    this.current.set(step);
    this.furthest.update((furthest) => Math.max(furthest, step));
  }
}
