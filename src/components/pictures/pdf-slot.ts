import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { documentTextOutline, trashOutline } from 'ionicons/icons';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { FieldFrame } from '../forms/form-field';
import { FileSlot } from './file-slot';

addIcons({ documentTextOutline, trashOutline });

/** A PDF file. A tap opens the stored one; one that was only just chosen can be opened once it has been saved. */
@Component({
  selector: 'pdf-slot',
  imports: [FieldFrame, IonButton, IonIcon, IonSpinner],
  templateUrl: './pdf-slot.html',
  styleUrl: './file-slot.scss',
})
export class PdfSlot extends FileSlot<PdfModel> {
  protected pickPdf(): void {
    void this.take(this.files.pickPdf());
  }

  protected choosePdf(event: Event): void {
    const file = this.fileOf(event);
    if (file) void this.take(this.files.readPdf(file));
  }

  protected async show(): Promise<void> {
    const document = this.document();
    if (document) await this.stored.openPdf(document);
  }
}
