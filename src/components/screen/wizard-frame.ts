import { Component, ElementRef, afterRenderEffect, computed, effect, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { PageHeader } from './page-header';
import { WizardSteps } from './wizard-steps';

const SIZES = { 2: 'two', 4: 'four', 5: 'five', 6: 'six' } as const;

/**
 * A page of numbered steps, one of them in view. Put the steps inside; all of them live as long as the page. Buttons
 * directly inside it stand in the header:
 *
 *     <wizard-frame #wizard [heading]="title()" [steps]="['General details', 'Client']">
 *       <general-details [hidden]="wizard.step() !== 1" />
 *
 * `AppManagerProvider.goToStep` moves on. Each step says itself what it has unsaved, by `askBeforeLeaving`.
 */
@Component({
  selector: 'wizard-frame',
  imports: [IonContent, PageHeader, WizardSteps],
  template: `
    <page-header [heading]="heading()" [subheading]="subheading()">
      <ng-content select="ion-button" />
      <wizard-steps below [size]="size()" />
    </page-header>
    <ion-content>
      <div class="page">
        <h2 #title class="section-title" tabindex="-1">{{ steps()[step() - 1] }}</h2>
        <ng-content />
      </div>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WizardFrame {
  readonly heading = input.required<string>();
  readonly subheading = input('');
  /** The names of the steps; as many as one of the step headers has. */
  readonly steps = input.required<readonly string[]>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly content = viewChild.required(IonContent);
  private readonly title = viewChild.required<ElementRef<HTMLElement>>('title');
  protected readonly size = computed(() => SIZES[this.steps().length as keyof typeof SIZES]);
  readonly step = computed(() => this.appManager[`${this.size()}PaginationStartNo`]);

  constructor() {
    effect(() => {
      if (this.step()) void this.content().scrollToTop();
    });
    // The button that led on has gone with its step.
    afterRenderEffect(() => {
      if (this.step() && !document.activeElement?.checkVisibility()) this.title().nativeElement.focus();
    });
  }
}
