import { Component, OnInit, type WritableSignal, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline } from 'ionicons/icons';
import { type Tick, TickList, tickedTexts, ticksOf } from '../../components/forms/tick-list';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { DocumentType } from '../../models/app-constants/document-types';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';

addIcons({ addOutline });

interface Group {
  readonly name: string;
  readonly ticks: WritableSignal<readonly Tick[]>;
}

/** A dialog in which documents are chosen out of an inspection's own: those used for reference, or the supporting ones. */
@Component({
  selector: 'doc-reference-page',
  imports: [DialogFrame, IonButton, IonIcon, TickList],
  providers: [InspectionCreationService],
  template: `
    <dialog-frame [heading]="isSupporting() ? 'Select documents' : 'Select from list'">
      @for (group of groups; track $index) {
        @if (group.name) {
          <h2>{{ group.name }}</h2>
        }
        <tick-list [(ticks)]="group.ticks" [canTickAll]="isSupporting() && group.ticks().length > 0" />
      } @empty {
        <p>No data available right now.</p>
      }
      <p>
        <ion-button fill="clear" (click)="addNew()">
          <ion-icon slot="start" name="add-outline" aria-hidden="true" />
          {{ isSupporting() ? 'Add supporting documents' : 'Add new reference document' }}
        </ion-button>
      </p>
      <ion-button (click)="save()">{{ isSupporting() ? 'Done' : 'Save' }}</ion-button>
    </dialog-frame>
  `,
  styles: `
    h2 {
      margin-top: 16px;
    }
  `,
})
export class DocReferencePage implements OnInit {
  readonly selectdData = input('');
  readonly inspection_id = input.required<string>();
  readonly isSupporting = input(false);

  private readonly creation = inject(InspectionCreationService);
  private readonly database = inject(DbHelperProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'DocReferencePage'>();
  protected groups: readonly Group[] = [];

  ngOnInit(): void {
    this.creation.setInspectionModelData(this.inspection_id());
    const offered = this.isSupporting() ? this.supportingDocuments() : this.references();
    this.groups = offered.map(({ name, texts }) => ({ name, ticks: signal(ticksOf(texts, this.selectdData())) }));
  }

  protected async save(): Promise<void> {
    await this.page.close(this.groups.flatMap(({ ticks }) => tickedTexts(ticks())).join(', '));
  }

  protected async addNew(): Promise<void> {
    await this.page.close(this.selectdData());
    const id = this.inspection_id();
    if (this.isSupporting()) await this.navigation.push('EditSupportingDocs', { inspectnData: { id } });
    else await this.navigation.push('AddNewReferencePage', { inspection_id: id });
  }

  private references() {
    const { org, other } = this.creation.referenceModels;
    return [...org, ...other].map(({ name, details_array = [] }) => ({ name, texts: details_array }));
  }

  private supportingDocuments() {
    const ids = this.creation.inspectnModel?.supporting_documents ?? [];
    const texts = ids.flatMap((id) => this.database.documents.get(id, DocumentType.PDF)?.display_name || []);
    return texts.length > 0 ? [{ name: '', texts }] : [];
  }
}
