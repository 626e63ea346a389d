import { Component, computed, input, output } from '@angular/core';

/** The numbers of a wizard's steps: shows the one in view and leads to each that has been reached. */
@Component({
  selector: 'wizard-steps',
  template: `
    <nav aria-label="Steps" [class.short]="count() === 2">
      @for (step of steps(); track step) {
        <span [class.active]="step === current()">
          <button
            type="button"
            [class]="colour(step)"
            [attr.aria-label]="'Step ' + step"
            [attr.aria-current]="step === current() ? 'step' : null"
            [attr.aria-disabled]="step > furthest()"
            (click)="choose(step)"
          >
            {{ step }}
          </button>
        </span>
      }
    </nav>
  `,
  styleUrl: './wizard-steps.scss',
})
export class WizardSteps {
  readonly count = input.required<number>();
  readonly current = input.required<number>();
  readonly furthest = input.required<number>();
  readonly chosen = output<number>();

  protected readonly steps = computed(() => Array.from({ length: this.count() }, (_, index) => index + 1));

  protected choose(step: number): void {
    if (step <= this.furthest()) this.chosen.emit(step);
  }

  protected colour(step: number): 'darkred' | 'dark' | 'darkgrey' {
    if (step === this.current()) return 'darkred';
    return step <= this.furthest() ? 'dark' : 'darkgrey';
  }
}
