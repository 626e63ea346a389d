import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircle, documentTextOutline, folderOpenOutline, imageOutline } from 'ionicons/icons';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { RecordRow } from '../../components/screen/record-row';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { showDocuments } from '../../providers/documents/show-documents';
import { type LibraryDocument, ShipLibrary } from '../../providers/maintenance/ship-library';
import { RemoteFiles } from '../../providers/pictures/remote-files';
import { isManager } from '../../providers/rights/rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';

addIcons({ addCircle, folderOpenOutline });

const EMPTY =
  'No documents yet. Keep material declarations, delivery notes and drawings here: an on-board check can then refer to them.';

/** The documents that the ship's owner keeps for the inventory. */
@Component({
  selector: 'ihm-library-page',
  imports: [IonButton, IonContent, IonFooter, IonIcon, ListState, PageHeader, RecordRow],
  template: `
    <page-header heading="IHM Library" [subheading]="shipData().shipName" hasHome />
    <ion-content>
      <div class="page">
        @if (documents()?.length) {
          <ul class="record-list">
            @for (document of documents(); track document._id) {
              <li>
                <record-row
                  [icon]="document.ihmlib_pdf ? icons.documentTextOutline : icons.imageOutline"
                  [name]="document.name"
                  [date]="document.cdt"
                  (chosen)="choose(document)"
                >
                  {{ document.product_component_name }}
                </record-row>
              </li>
            }
          </ul>
        } @else {
          <list-state icon="folder-open-outline" [empty]="empty" [failure]="failure()" [isLoading]="isLoading()" />
        }
      </div>
    </ion-content>
    @if (canAdd) {
      <ion-footer>
        <div class="footer-bar">
          <ion-button (click)="add()">
            <ion-icon slot="start" name="add-circle" aria-hidden="true" />Add New Document
          </ion-button>
        </div>
      </ion-footer>
    }
  `,
})
export class IhmLibraryPage {
  readonly shipData = input.required<ShipViewModel>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly files = inject(RemoteFiles);
  private readonly library = inject(ShipLibrary);
  private readonly navigation = inject(NavigationProvider);

  protected readonly empty = EMPTY;
  protected readonly icons = { documentTextOutline, imageOutline };
  protected readonly canAdd = !isManager(AppConstants.LOGGED_IN_USER_ROLE);
  protected readonly documents = signal<readonly LibraryDocument[] | undefined>(undefined);
  protected readonly isLoading = showDocuments(() => this.load());
  protected readonly failure = computed(() => (this.documents() ? '' : AppConstants.ErrorMessage.SOME_THING_WRONG));

  private async load(): Promise<void> {
    this.documents.set(await this.library.documentsOf(this.shipData().id));
  }

  protected async add(): Promise<void> {
    await this.navigation.openModal('AddDocumentPopupPage', { shipId: this.shipData().id }, { backdropDismiss: false });
  }

  protected async choose(document: LibraryDocument): Promise<void> {
    const action = await this.navigation.openModal('IhmModalPage', { IhmLibData: document });
    if (!action) return;
    const file = this.library.fileOf(document);
    if (file && (await this.files.isWithinReach(file))) await this.files[action](file);
    else this.appManager.showToast(AppConstants.ErrorMessage.NO_LIBRARY_FILE, 'top');
  }
}
