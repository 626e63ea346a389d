import { Component, ElementRef, inject, input } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { ascii } from '../../components/forms/ascii';
import { SuggestionField } from '../../components/forms/suggestion-field';
import { TextField } from '../../components/forms/text-field';
import { filesAreReady, showFirstMistake } from '../../components/forms/valid-submit';
import { PdfSlot } from '../../components/pictures/pdf-slot';
import { PhotoSlot } from '../../components/pictures/photo-slot';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import type { FileEntry } from '../../models/pictures/chosen-file';
import { mistakeIn } from '../../providers/maintenance/library-entries';
import { ShipLibrary } from '../../providers/maintenance/ship-library';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { keepEntries } from '../../providers/screen/kept-entries';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';
import { ihmLibDocumentsNames } from '../../providers/value-lists/maintenance-lists';

/** Adds a PDF file, if need be with its screenshot, or a picture to the ship's library. */
@Component({
  selector: 'add-document-popup-page',
  imports: [DialogFrame, IonButton, PdfSlot, PhotoSlot, ReactiveFormsModule, SuggestionField, TextField],
  template: `
    <dialog-frame heading="Add a new document">
      <form id="library-document" [formGroup]="form" (ngSubmit)="save()">
        <h2>Upload a document or a photo of the document <span class="star" aria-hidden="true">*</span></h2>
        @if (!entries().ihmlib_image) {
          <pdf-slot label="PDF" [control]="fields.ihmlib_pdf" [chooseText]="texts.UPLOAD_PDF" />
        }
        @if (entries().ihmlib_pdf) {
          <div>
            <photo-slot
              label="Screenshot"
              [control]="fields.ihmlib_pdf_screenshot"
              [chooseText]="texts.UPLOAD_SCREENSHT_MOB"
            />
            <small>This will enable you to refer to the document during an on-board check</small>
          </div>
        } @else {
          <photo-slot label="Photo" [control]="fields.ihmlib_image" [chooseText]="texts.UPLOAD_IMAGE" />
        }
        <suggestion-field label="Type of document" [control]="fields.name" [choices]="names" />
        <text-field label="Product or component name" [control]="fields.product_component_name" />
        <text-field label="Reference" [control]="fields.reference" />
      </form>
      <ion-button fill="outline" (click)="page.close()">Cancel</ion-button>
      <ion-button type="submit" form="library-document">Save</ion-button>
    </dialog-frame>
  `,
  styles: `
    form {
      display: grid;
      gap: 16px;
    }

    h2 {
      font-size: 1rem;
    }

    .star {
      color: var(--ion-color-danger);
    }

    small {
      color: var(--quiet-text);
      font-size: 0.9rem;
    }
  `,
})
export class AddDocumentPopupPage {
  readonly shipId = input.required<string>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly library = inject(ShipLibrary);
  protected readonly page = thisPage<'AddDocumentPopupPage'>();
  private readonly saving = inject(Saving);

  protected readonly names = ihmLibDocumentsNames;
  protected readonly texts = AppConstants.BUTTON_NAMES;
  protected readonly form = inject(NonNullableFormBuilder).group({
    ihmlib_pdf: '' as FileEntry,
    ihmlib_pdf_screenshot: '' as FileEntry,
    ihmlib_image: '' as FileEntry,
    name: ['', [Validators.required, ascii]],
    product_component_name: ['', ascii],
    reference: ['', [Validators.required, ascii]],
  });
  protected readonly fields = this.form.controls;
  protected readonly entries = toSignal(this.form.valueChanges, { initialValue: this.form.value });

  constructor() {
    const { ihmlib_pdf, ihmlib_pdf_screenshot } = this.fields;
    ihmlib_pdf.valueChanges.pipe(takeUntilDestroyed()).subscribe((pdf) => {
      if (!pdf) ihmlib_pdf_screenshot.reset();
    });
    keepEntries(this.form, () => `library document of ${this.shipId()}`);
  }

  protected async save(): Promise<void> {
    this.form.markAllAsTouched();
    await filesAreReady(this.form);
    const entries = this.form.getRawValue();
    const mistake = mistakeIn(entries);
    if (mistake) {
      this.appManager.showToast(mistake, 'top');
      showFirstMistake(this.element);
    } else if (await this.saving.run(() => this.library.add(this.shipId(), entries))) {
      await this.page.close();
    }
  }
}
