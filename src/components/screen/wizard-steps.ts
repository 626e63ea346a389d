import { Component, computed, inject, input } from '@angular/core';
import { AppManagerProvider } from '../../providers/screen/app-manager';

const STEPS = { two: 2, four: 4, five: 5, six: 6 };

/** The numbered steps of a wizard: shows the current one and leads to each that has been reached. */
@Component({
  selector: 'wizard-steps',
  template: `
    <nav aria-label="Steps">
      @for (step of steps(); track step) {
        <span [class.active]="step === current()">
          <button
            type="button"
            [class]="colour(step)"
            [attr.aria-label]="'Step ' + step"
            [attr.aria-current]="step === current() ? 'step' : null"
            [attr.aria-disabled]="step > furthest()"
            (click)="btnClick(step)"
          >
            {{ step }}
          </button>
        </span>
      }
    </nav>
  `,
  styleUrl: './wizard-steps.scss',
  host: { '[attr.size]': 'size()' },
})
export class WizardSteps {
  readonly size = input.required<keyof typeof STEPS>();
  private readonly appManager = inject(AppManagerProvider);

  protected readonly steps = computed(() => Array.from({ length: STEPS[this.size()] }, (_, index) => index + 1));
  protected readonly current = computed(() => this.appManager[`${this.size()}PaginationStartNo`]);
  protected readonly furthest = computed(() => this.appManager[`${this.size()}PaginationMaxClickedNo`]);

  protected btnClick(clickedPage: number): void {
    if (clickedPage <= this.furthest()) this.appManager[`${this.size()}PaginationStartNo`] = clickedPage;
  }

  protected colour(step: number): 'darkred' | 'dark' | 'darkgrey' {
    if (step === this.current()) return 'darkred';
    return step <= this.furthest() ? 'dark' : 'darkgrey';
  }
}
