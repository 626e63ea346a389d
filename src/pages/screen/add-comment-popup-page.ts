import { Component, OnInit, computed, inject, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { TextField } from '../../components/forms/text-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { isASCII } from '../../providers/formats/text-checks';
import { DELETED_NOTE } from '../../providers/maintenance/material-comments';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';

addIcons({ trashOutline });

const { TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;
const NOT_ENGLISH = `${AppConstants.ErrorMessage.ONLY_ENGLISH_CHARA} in comments`;

/** A dialog in which one note is read, written or deleted. */
@Component({
  selector: 'add-comment-popup-page',
  imports: [DialogFrame, IonButton, IonIcon, TextField],
  template: `
    @let isEditable = param_data().isEditAllowed;
    <dialog-frame [heading]="param_data().title" [canBeLeft]="!isEditable">
      <text-field label="Note" placeholder="Type your note here" [rows]="5" [control]="note" />
      @if (canDelete()) {
        <ion-button fill="outline" color="danger" (click)="deleteNote()">
          <ion-icon slot="start" name="trash-outline" aria-hidden="true" />Delete
        </ion-button>
      }
      @if (isEditable) {
        <ion-button fill="outline" (click)="page.close()">Cancel</ion-button>
      }
      @if (isEditable) {
        <ion-button (click)="save()">Save</ion-button>
      }
    </dialog-frame>
  `,
})
export class AddCommentPopupPage implements OnInit {
  readonly param_data = input.required<PageParameters['AddCommentPopupPage']['param_data']>();

  private readonly appManager = inject(AppManagerProvider);
  protected readonly page = thisPage<'AddCommentPopupPage'>();
  protected readonly note = new FormControl('', { nonNullable: true });
  protected readonly canDelete = computed(() => {
    const { commentText, isEditAllowed, prevPage } = this.param_data();
    return isEditAllowed && prevPage === 'Modificatn_History' && Boolean(commentText);
  });

  constructor() {
    stayOpenWith(() => this.note.dirty);
  }

  ngOnInit(): void {
    const { commentText = '', isEditAllowed } = this.param_data();
    this.note.setValue(commentText);
    if (!isEditAllowed) this.note.disable();
  }

  protected async save(): Promise<void> {
    if (isASCII(this.note.value)) await this.answer(this.note.value);
    else this.appManager.showToast(NOT_ENGLISH, 'top');
  }

  protected async deleteNote(): Promise<void> {
    const buttons = [TXT_CONFIRM, TXT_CANCEL];
    const answer = await this.appManager.ask('', 'Are you sure wants to delete the comment?', buttons);
    if (answer === TXT_CONFIRM) await this.answer(DELETED_NOTE);
  }

  private async answer(note: string): Promise<void> {
    const { store } = this.param_data();
    if (!store || (await store(note))) await this.page.close(note);
  }
}
