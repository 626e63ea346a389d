import { Component, OnInit, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline } from 'ionicons/icons';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';

addIcons({ addOutline });

/** A dialog in which documents are chosen out of those that an inspection uses for reference. */
@Component({
  selector: 'doc-reference-page',
  imports: [DialogFrame, IonButton, IonCheckbox, IonIcon],
  providers: [InspectionCreationService],
  template: `
    <dialog-frame heading="Select from list">
      @for (document of documents; track $index) {
        <h2>{{ document.name }}</h2>
        @for (reference of document.references; track $index) {
          <ion-checkbox
            labelPlacement="end"
            [checked]="reference.isChosen"
            (ionChange)="reference.isChosen = $event.detail.checked"
            >{{ reference.text }}</ion-checkbox
          >
        }
      }
      <p>
        <ion-button fill="clear" (click)="addNew()">
          <ion-icon slot="start" name="add-outline" aria-hidden="true" />Add new reference document
        </ion-button>
      </p>
      <ion-button (click)="save()">Save</ion-button>
    </dialog-frame>
  `,
  styles: `
    h2 {
      margin-top: 16px;
    }

    ion-checkbox {
      width: 100%;
    }
  `,
})
export class DocReferencePage implements OnInit {
  readonly selectdData = input('');
  readonly inspection_id = input.required<string>();

  private readonly creation = inject(InspectionCreationService);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'DocReferencePage'>();
  protected documents: readonly { name: string; references: { text: string; isChosen: boolean }[] }[] = [];

  ngOnInit(): void {
    this.creation.setInspectionModelData(this.inspection_id());
    const { org, other } = this.creation.referenceModels;
    const chosen = betweenCommas(this.selectdData());
    this.documents = [...org, ...other].map(({ name, details_array = [] }) => ({
      name,
      references: details_array.map((text) => ({ text, isChosen: chosen.includes(betweenCommas(text)) })),
    }));
  }

  protected async save(): Promise<void> {
    const references = this.documents.flatMap((document) => document.references);
    const chosen = references.filter(({ isChosen }) => isChosen);
    await this.page.close(chosen.map(({ text }) => text).join(', '));
  }

  protected async addNew(): Promise<void> {
    await this.page.close();
    await this.navigation.push('AddNewReferencePage', { inspection_id: this.inspection_id() });
  }
}

/** Texts are chosen with commas between, and may hold some themselves. */
function betweenCommas(text: string): string {
  const parts = text.split(',').map((part) => part.trim());
  return `,${parts.join()},`;
}
