import { Component, computed } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { documentTextOutline, trashOutline } from 'ionicons/icons';
import type { PdfModel } from '../../models/pictures/pdf-model';
import type { ChosenFile } from '../../models/pictures/chosen-file';
import { FieldFrame } from '../forms/form-field';
import { FileSlot } from './file-slot';

addIcons({ documentTextOutline, trashOutline });

/** A PDF file. A tap opens the stored one; one that was only just chosen can be opened once it has been saved. */
@Component({
  selector: 'pdf-slot',
  imports: [FieldFrame, IonButton, IonIcon, IonSpinner],
  templateUrl: './file-slot.html',
  styleUrl: './file-slot.scss',
})
export class PdfSlot extends FileSlot<PdfModel> {
  protected override readonly icon = 'document-text-outline';
  protected override readonly accept = 'application/pdf';
  protected override readonly isShowable = computed(() => this.document() !== undefined);

  protected override pick(): Promise<ChosenFile | undefined> {
    return this.files.pickPdf();
  }

  protected override read(file: File): Promise<ChosenFile | undefined> {
    return this.files.readPdf(file);
  }

  protected override async show(): Promise<void> {
    const document = this.document();
    if (document) await this.stored.openPdf(document);
  }
}
