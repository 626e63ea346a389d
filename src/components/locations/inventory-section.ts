import { Component, OnInit, computed, inject, input, model, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { LEAVING_QUESTIONS } from '../../models/app-constants/alert-texts';
import type { IHMInventoryModel } from '../../models/locations/location-create-model';
import { listsOfSection } from '../../providers/locations/section-lists';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../forms/choice-field';
import { ValidSubmit } from '../forms/valid-submit';

/** The first step of the location wizard: where in the inventory the location stands. */
@Component({
  selector: 'inventory-section',
  imports: [ChoiceField, IonButton, ReactiveFormsModule, ValidSubmit],
  template: `
    <form [formGroup]="form" (validSubmit)="take()">
      <div class="form-grid">
        <choice-field
          [control]="fields.main_section"
          label="IHM Inventory section"
          placeholder="Select from list"
          message="Please enter a valid Inventory Section"
          [choices]="mainSections"
          (change)="dropForeignSubSection()"
        />
        <choice-field
          [control]="fields.sub_section"
          label="Sub-section"
          placeholder="Select from list"
          message="Please enter a valid Inventory Sub-Section"
          [choices]="subSections()"
        />
      </div>
      @if (isEditable()) {
        <div class="footer-bar"><ion-button type="submit">Next</ion-button></div>
      }
    </form>
  `,
})
export class InventorySection implements OnInit {
  /** As "Next" has last taken it over. */
  readonly section = model.required<IHMInventoryModel>();
  readonly isEditable = input.required<boolean>();
  readonly done = output();

  readonly form = inject(NonNullableFormBuilder).group({
    main_section: ['', Validators.required],
    sub_section: ['', Validators.required],
  });
  protected readonly fields = this.form.controls;
  protected readonly mainSections = inject(LovHelperProvider).InventoryMainSectionLov;
  private readonly mainSection = toSignal(this.fields.main_section.valueChanges, { initialValue: '' });
  protected readonly subSections = computed(() => listsOfSection(this.mainSection()).subSections);

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.location);
  }

  ngOnInit(): void {
    this.form.reset(this.section());
    if (!this.isEditable()) this.form.disable();
  }

  protected dropForeignSubSection(): void {
    if (!this.subSections().includes(this.fields.sub_section.value)) this.fields.sub_section.setValue('');
  }

  protected take(): void {
    this.section.update((section) => ({ ...section, ...this.form.getRawValue() }));
    this.form.markAsPristine();
    this.done.emit();
  }
}
