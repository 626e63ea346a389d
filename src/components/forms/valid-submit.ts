import { Directive, ElementRef, inject, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type FormGroup, FormGroupDirective } from '@angular/forms';
import { filter, firstValueFrom } from 'rxjs';

/**
 * `<form [formGroup]="form" (validSubmit)="save()">`: the main button, or Enter, ends in `save` when every entry is
 * valid. Otherwise the messages show, and the cursor stands in the first field that needs another look. Pictures and
 * files that are still being prepared are waited for.
 */
@Directive({ selector: 'form[validSubmit]' })
export class ValidSubmit {
  readonly validSubmit = output();
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly group = inject(FormGroupDirective);

  constructor() {
    this.group.ngSubmit.pipe(takeUntilDestroyed()).subscribe(() => void this.submit());
  }

  private async submit(): Promise<void> {
    const { form } = this.group;
    form.markAllAsTouched();
    await filesAreReady(form);
    if (form.valid) this.validSubmit.emit();
    else showFirstMistake(this.element);
  }
}

/** Pictures and files need a moment after they were chosen. */
export async function filesAreReady(form: FormGroup): Promise<void> {
  if (form.pending) await firstValueFrom(form.statusChanges.pipe(filter((status) => status !== 'PENDING')));
}

/** Leads to the first field that needs another look, as soon as the messages stand. */
export function showFirstMistake(form: HTMLElement): void {
  setTimeout(() => {
    const field = form.querySelector<HTMLElement>('[aria-invalid="true"]');
    // Suggestions open where there is room beside the field, as soon as it has the cursor.
    field?.closest('.field')?.scrollIntoView({ block: 'center' });
    field?.focus({ preventScroll: true });
  });
}
