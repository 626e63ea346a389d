import { Component, input, output } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { ChoiceField } from '../../components/forms/choice-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';

type LocationChoiceForm = FormGroup<Record<'deck' | 'material' | 'inspected', FormControl<string>>>;

/** Asks which locations to show. What is chosen counts from "Apply" on. */
@Component({
  selector: 'location-filter-sheet',
  imports: [ChoiceField, DialogFrame, IonButton],
  template: `
    @let fields = form().controls;
    <dialog-frame heading="Filter By">
      <div class="form-grid">
        <choice-field label="Deck" [control]="fields.deck" placeholder="All Decks" [choices]="decks()" />
        <choice-field
          label="Hazardous material"
          [control]="fields.material"
          placeholder="All Expected Hazard Materials"
          [choices]="materials()"
        />
        <choice-field
          label="On-board checking"
          [control]="fields.inspected"
          placeholder="Inspected / Not inspected"
          [choices]="[texts.TXT_INSP, texts.TXT_NOT_INSP]"
        />
      </div>
      <ion-button fill="outline" (click)="cleared.emit()">Clear All</ion-button>
      <ion-button (click)="applied.emit()">Apply</ion-button>
    </dialog-frame>
  `,
  styles: `
    /* So that the frame's buttons stay in sight while its fields scroll. */
    :host {
      max-height: inherit;
    }
  `,
})
export class LocationFilterSheet {
  readonly form = input.required<LocationChoiceForm>();
  readonly decks = input.required<readonly string[]>();
  readonly materials = input.required<readonly string[]>();
  readonly applied = output();
  readonly cleared = output();

  protected readonly texts = AppConstants.INSPECTION_CONTENT;
}
