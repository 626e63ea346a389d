import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { format, isValid, parseISO } from 'date-fns';
import { addIcons } from 'ionicons';
import { chatbubbleOutline, documentTextOutline, funnel, funnelOutline, timeOutline } from 'ionicons/icons';
import { type ModificationLook, modificationLook } from '../../components/maintenance/modification-look';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { RecordRow } from '../../components/screen/record-row';
import { AppConstants } from '../../models/app-constants';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import { groupedBy } from '../../providers/formats/lists';
import {
  type MaintenanceEntry,
  type RecordFilter,
  documentTypes,
  passes,
} from '../../providers/maintenance/maintenance-entries';
import { ModificationPages } from '../../providers/maintenance/modification-pages';
import { type LibraryDocument, ShipLibrary } from '../../providers/maintenance/ship-library';
import { RemoteFiles } from '../../providers/pictures/remote-files';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { inBatches } from '../../providers/screen/in-batches';
import { NavigationProvider } from '../../providers/screen/navigation';
import { commentType, historyType, libDocType } from '../../providers/value-lists/maintenance-lists';

addIcons({ funnel, funnelOutline, timeOutline });

const { ErrorMessage, MODIFICATION_SELECTED_FILTER_TEXT: FILTER } = AppConstants;
type Material = Stored<ExpectedHazardMaterialModel>;

/** Of a time stamp. */
const YEAR_AND_MONTH = 7;

/** All that has happened in the maintenance of an inventory, month by month. */
@Component({
  selector: 'maintenance-records',
  imports: [IonButton, IonContent, IonIcon, ListState, PageHeader, RecordRow],
  templateUrl: './maintenance-records.html',
  styleUrl: './maintenance-records.scss',
})
export class MaintenanceRecords {
  readonly shipName = input.required<string>();
  /** The latest first; absent until they have been read. */
  readonly entries = input.required<readonly MaintenanceEntry[] | undefined>();
  readonly hasFailed = input.required<boolean>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly files = inject(StoredFiles);
  private readonly library = inject(ShipLibrary);
  private readonly navigation = inject(NavigationProvider);
  private readonly pages = inject(ModificationPages);
  private readonly remoteFiles = inject(RemoteFiles);

  protected readonly filter = signal<RecordFilter>(FILTER.ALL);
  protected readonly filterName = computed(() => {
    const filter = this.filter();
    if (typeof filter !== 'string') return filter.join(', ') || FILTER.SELECT_DOC;
    return filter === FILTER.ALL ? '' : filter;
  });
  protected readonly shown = computed(() => this.entries()?.filter((entry) => passes(entry, this.filter())) ?? []);
  private readonly drawn = inBatches(this.shown);
  protected readonly months = computed(() => {
    const months = groupedBy(({ date }) => date.slice(0, YEAR_AND_MONTH), this.drawn());
    return Array.from(months, ([month, entries]) => ({ name: nameOfMonth(month), entries }));
  });
  protected readonly failure = ErrorMessage.SOME_THING_WRONG;
  protected readonly allRecords = FILTER.ALL;

  protected lookOf(entry: MaintenanceEntry): ModificationLook {
    if (entry.kind === 'material') return modificationLook(entry.material.last_modification_status);
    return { icon: entry.kind === 'comment' ? chatbubbleOutline : documentTextOutline, look: '', name: '' };
  }

  protected async chooseFilter(event: Event): Promise<void> {
    const filter = this.filter();
    const chosen = typeof filter === 'string' ? filter : FILTER.SELECT_DOC;
    const choices = { dataArr: historyType, recordType: libDocType, commentArr: commentType, chosen };
    const choice = await this.navigation.openPopover('PopoverPage', choices, event);
    if (choice === FILTER.SELECT_DOC) return this.chooseDocumentTypes(event);
    if (choice !== undefined) this.filter.set(choice);
  }

  private async chooseDocumentTypes(event: Event): Promise<void> {
    const choices = { dataArr: documentTypes(this.entries() ?? []), showCheckboxes: true };
    const types = await this.navigation.openPopover('PopoverPage', choices, event);
    if (types !== undefined) this.filter.set(types);
  }

  protected async open(entry: MaintenanceEntry): Promise<void> {
    if (entry.kind === 'document') await this.openDocument(entry.document);
    else if (entry.kind === 'comment') await this.showComment(entry.material);
    else await this.pages.showHistory(entry.material);
  }

  private async showComment({ _id: hazard_id, comment: commentText }: Material): Promise<void> {
    const param_data = {
      title: 'Comment',
      prevPage: 'Modificatn_Record',
      commentText,
      hazard_id,
      isEditAllowed: false,
    } as const;
    await this.navigation.openModal('AddCommentPopupPage', { param_data }, { cssClass: 'addCommentModal' });
  }

  private async openDocument(document: LibraryDocument): Promise<void> {
    if (document.is_deleted) return this.appManager.showToast('The document or image has been deleted.', 'top');
    const file = this.library.fileOf(document);
    // The phone that has it may still have to send it.
    if (!file || !(await this.remoteFiles.isWithinReach(file))) {
      return this.appManager.showToast(ErrorMessage.NO_LIBRARY_FILE, 'top');
    }
    const pdf = this.files.document<PdfModel>(document.ihmlib_pdf);
    if (pdf) {
      // Not after the way back: Safari opens a window within the press alone.
      const opening = this.files.openPdf(pdf);
      // The document takes the place of the records.
      if (this.device.isInternetAvaliable()) await this.navigation.pop();
      await opening;
    } else {
      const picture = this.files.document<ImageModel>(document.ihmlib_image);
      await this.navigation.push('ZoomimagePage', { image: await this.files.pictureOf(picture), title: 'Image' });
    }
  }
}

function nameOfMonth(month: string): string {
  const date = parseISO(month);
  return isValid(date) ? format(date, 'MMMM yyyy') : month || 'Without a date';
}
