import { Component, computed, inject, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import type { IHMInventoryModel } from '../../models/locations/location-sections';
import { listsOfSection } from '../../providers/locations/section-lists';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../../components/forms/choice-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import type { LocationForm } from './location-form';

/** The first step of the location wizard: where in the inventory the location stands. */
@Component({
  selector: 'inventory-section',
  imports: [ChoiceField, IonButton, ReactiveFormsModule, ValidSubmit],
  template: `
    @let fields = form().controls;
    <form [formGroup]="form()" (validSubmit)="done.emit()">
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
export class InventorySection {
  readonly form = input.required<LocationForm['controls']['ihm_inventory']>();
  /** What the form holds. */
  readonly section = input.required<IHMInventoryModel>();
  readonly isEditable = input.required<boolean>();
  readonly done = output();

  protected readonly mainSections = inject(LovHelperProvider).InventoryMainSectionLov;
  protected readonly subSections = computed(() => listsOfSection(this.section().main_section).subSections);

  protected dropForeignSubSection(): void {
    const { main_section, sub_section } = this.form().controls;
    const { subSections } = listsOfSection(main_section.value);
    if (!subSections.includes(sub_section.value)) sub_section.setValue('');
  }
}
