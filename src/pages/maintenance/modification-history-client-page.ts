import { Component, ElementRef, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  addCircle,
  chatbubble,
  chatbubbleOutline,
  chevronDown,
  chevronForward,
  chevronUp,
  createOutline,
  eyeOutline,
  layersOutline,
} from 'ionicons/icons';
import { ResultChip, resultLook } from '../../components/checks/result-chip';
import { modificationLook } from '../../components/maintenance/modification-look';
import { ListIcon } from '../../components/screen/list-icon';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { showDocuments } from '../../providers/documents/show-documents';
import { chagneDateFormat } from '../../providers/formats/time-stamp';
import {
  type ListedHistory,
  type LocationHistory,
  LocationHistoryProvider,
} from '../../providers/maintenance/location-history';
import { MaterialComments } from '../../providers/maintenance/material-comments';
import type { MaterialVersion } from '../../providers/maintenance/material-versions';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';

addIcons({ addCircle, layersOutline });

const { ErrorMessage, IMAGE_TEXTS } = AppConstants;

const NOT_VALIDATED =
  'This action is not available because the hazardous material that you have newly created is not yet validated by Zelmar IHM Surveyor.';
const NOT_IN_CHARGE = 'Only the IHM Responsible person on-board or Procurement manager can record a comment.';

/** The materials of one location, what has become of each since the first inspection, and the way to change them. */
@Component({
  selector: 'modification-history-client-page',
  imports: [IonButton, IonContent, IonFooter, IonIcon, ListIcon, ListState, PageHeader, ResultChip],
  templateUrl: './modification-history-client-page.html',
  styleUrl: './modification-history-client-page.scss',
})
export class ModificationHistoryClientPage implements ViewDidEnter {
  readonly location = input.required<PageParameters['ModificationHistoryClientPage']['location']>();
  readonly inspectionId = input.required<string>();
  readonly hazardID = input('');
  readonly isInspectionEditAllowed = input(false);

  private readonly appManager = inject(AppManagerProvider);
  private readonly comments = inject(MaterialComments);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly histories = inject(LocationHistoryProvider);
  private readonly loads = new LatestOnly();
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);

  protected readonly texts = IMAGE_TEXTS;
  protected readonly icons = {
    chatbubble,
    chatbubbleOutline,
    chevronDown,
    chevronForward,
    chevronUp,
    createOutline,
    eyeOutline,
  };
  protected readonly bandOf = resultLook;
  protected readonly placeOf = modificationLook;
  protected readonly dayOf = chagneDateFormat;

  private readonly history = signal<LocationHistory | undefined>(undefined);
  protected readonly isLoading = showDocuments(() => this.load());
  protected readonly materials = computed(() => this.history()?.materials ?? []);
  protected readonly failure = computed(() => (this.history() ? '' : ErrorMessage.SOME_THING_WRONG));
  /** The materials that show their versions. */
  protected readonly open = linkedSignal<ReadonlySet<string>>(() => new Set([this.hazardID()]));
  protected readonly isAllOpen = computed(() =>
    this.materials().every(({ material }) => this.open().has(material._id)),
  );

  /** A material was opened for the user, who may have to look for it. */
  private isOutOfSight = true;

  ionViewDidEnter(): void {
    this.scrollToOpened();
  }

  private async load(): Promise<void> {
    const isLatest = this.loads.begin();
    const history = await this.histories.read(this.location().locid);
    if (!isLatest()) return;
    this.history.set(history);
  }

  protected toggle({ material }: ListedHistory): void {
    this.open.update((open) => new Set(open.has(material._id) ? [] : [material._id]));
  }

  protected toggleAll(): void {
    this.open.set(new Set(this.isAllOpen() ? [] : this.materials().map(({ material }) => material._id)));
  }

  protected async modify({ material }: ListedHistory): Promise<void> {
    const saved = await this.navigation.visit('OnboardCheckingPage', {
      location: this.history()?.location ?? this.location(),
      inspectionId: this.inspectionId(),
      hazardID: material._id,
      isInspectionEditAllowed: this.isInspectionEditAllowed(),
      prevPage: 'Modificatn_History',
      isSingleHazmat: true,
    });
    if (saved) this.reveal(saved);
  }

  protected async add(): Promise<void> {
    const known = new Set(this.materials().map(({ material }) => material._id));
    await this.navigation.visit('AddNewHazardPage', {
      inspectionid: this.inspectionId(),
      locationid: this.location().locid,
    });
    await this.load();
    const added = this.materials().find(({ material }) => !known.has(material._id));
    if (added) this.reveal(added.material._id);
  }

  private reveal(materialId: string): void {
    this.open.set(new Set([materialId]));
    this.isOutOfSight = true;
    setTimeout(() => this.scrollToOpened());
  }

  /** As soon as the page is in view itself. */
  private scrollToOpened(): void {
    if (!this.isOutOfSight || !this.element.offsetParent) return;
    this.isOutOfSight = false;
    const opened = this.element.querySelector('[aria-expanded="true"]')?.closest('li');
    opened?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }

  protected async consult(listed: ListedHistory): Promise<void> {
    const check = this.histories.validatedCheckOf(listed);
    if (!check) return this.appManager.showAlertWithoutTitle('', NOT_VALIDATED);
    await this.show(listed, { checkID: check._id, record: listed.versions[0]?.record });
  }

  protected async show(
    { material }: ListedHistory,
    version: Pick<MaterialVersion, 'checkID' | 'record'>,
  ): Promise<void> {
    await this.navigation.push('ModificationHistoryDetailPage', {
      location: this.location(),
      hazardID: material._id,
      checkID: version.checkID,
      historydata: version.record,
    });
  }

  protected async comment({ material: { _id } }: ListedHistory): Promise<void> {
    const comment = await this.comments.open(_id);
    if (!comment) return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    if (comment.isNew && !comment.isEditable) {
      return this.appManager.showAlert(ErrorMessage.NO_NETWRK_FOUND_TITLE, NOT_IN_CHARGE);
    }
    const param_data = {
      commentText: comment.text,
      prevPage: 'Modificatn_History',
      title: 'Add Comment',
      isEditAllowed: comment.isEditable,
      hazard_id: _id,
      store: (text: string) => this.storeComment(_id, text),
    } as const;
    await this.navigation.openModal('AddCommentPopupPage', { param_data });
  }

  /** An empty text changes nothing. */
  private async storeComment(materialId: string, text: string): Promise<boolean> {
    return !text || (await this.saving.run(() => this.comments.store(materialId, text))) !== undefined;
  }
}
