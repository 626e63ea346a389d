import { Component, ElementRef, OnInit, computed, inject, input, signal, viewChild } from '@angular/core';
import { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { TextField } from '../../components/forms/text-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import { betweenCommas } from '../../providers/formats/lists';
import { isASCII } from '../../providers/formats/text-checks';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';

addIcons({ close });

const USUAL_REMARKS: readonly string[] = [
  'Assumption - Asbestos containing (experience) & Random Sampling',
  'Assumption (experience) & Random Sampling',
  'Checked during dry-dock. IHM amended',
  'Checked during dry-dock',
  'Confirmed by material declaration',
  'Confirmed by sample analysis',
  'Confirmed by visual check',
  'No access during ship operations',
];

const NOT_ENGLISH = `${AppConstants.ErrorMessage.ONLY_ENGLISH_CHARA} in remarks`;

/** A dialog in which remarks are put together from the usual ones and the user's own. */
@Component({
  selector: 'remarks-modal-page',
  imports: [DialogFrame, IonButton, IonIcon, TextField],
  template: `
    <dialog-frame heading="select remarks" [canBeLeft]="false">
      @for (remark of usual; track remark) {
        <label class="line">
          <input type="checkbox" [checked]="ticked().includes(remark)" (change)="toggle(remark)" />{{ remark }}
        </label>
      }
      <div class="own">
        <text-field label="Type to add more" [control]="text" (keydown.enter)="add()" />
        <ion-button fill="outline" (click)="add()">Add</ion-button>
      </div>
      <div #chosen class="chosen" [class.none]="!ticked().length && !own().length">
        @for (remark of ticked(); track remark) {
          <button type="button" (click)="toggle(remark)">
            <span>{{ remark }}</span><ion-icon name="close" aria-label="Remove" />
          </button>
        }
        @for (remark of own(); track $index) {
          <button type="button" (click)="remove($index)">
            <span>{{ remark }}</span><ion-icon name="close" aria-label="Remove" />
          </button>
        }
      </div>
      <ion-button fill="outline" (click)="page.close()">Cancel</ion-button>
      <ion-button (click)="save()">Save</ion-button>
    </dialog-frame>
  `,
  styleUrl: './remarks-modal-page.scss',
})
export class RemarksModalPage implements OnInit {
  readonly selectdData = input('');

  private readonly appManager = inject(AppManagerProvider);
  protected readonly page = thisPage<'RemarksModalPage'>();
  private readonly chosen = viewChild.required<ElementRef<HTMLElement>>('chosen');
  protected readonly usual = USUAL_REMARKS;
  protected readonly ticked = signal<readonly string[]>([]);
  protected readonly own = signal<readonly string[]>([]);
  protected readonly text = new FormControl('', { nonNullable: true });
  private readonly answer = computed(() => [...this.ticked(), ...this.own()].join(', '));
  private opened = '';

  constructor() {
    stayOpenWith(() => this.text.value !== '' || this.answer() !== this.opened);
  }

  ngOnInit(): void {
    const given = betweenCommas(this.selectdData());
    this.ticked.set(USUAL_REMARKS.filter((remark) => given.includes(remark)));
    this.own.set(given.filter((remark) => !USUAL_REMARKS.includes(remark)));
    this.opened = this.answer();
  }

  protected toggle(remark: string): void {
    this.ticked.update((ticked) =>
      ticked.includes(remark) ? ticked.filter((other) => other !== remark) : [...ticked, remark],
    );
  }

  protected remove(index: number): void {
    this.own.update((own) => own.toSpliced(index, 1));
  }

  /** False when the text can't be taken; it stays in its field then. */
  protected add(): boolean {
    const { value } = this.text;
    if (!isASCII(value)) {
      this.appManager.showToast(NOT_ENGLISH, 'bottom');
      return false;
    }
    if (value) this.own.update((own) => [...own, value]);
    this.text.reset();
    // Nothing else shows that the text has been taken.
    setTimeout(() => this.chosen().nativeElement.lastElementChild?.scrollIntoView({ behavior: 'smooth' }));
    return true;
  }

  /** Takes along what was typed and not added yet. */
  protected async save(): Promise<void> {
    if (this.add()) await this.page.close(this.answer());
  }
}
