import { Component, ElementRef, OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack, cloudUploadOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import type { MissingImage } from '../../providers/synchronisation/missing-image';
import { MissingImagesProvider } from '../../providers/synchronisation/missing-images';
import { NativeApiProvider } from '../../providers/device/native-api';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

addIcons({ arrowBack, cloudUploadOutline });

const { ErrorMessage, LoaderMessage } = AppConstants;

interface ShipChoice {
  readonly id: string;
  readonly label: string;
}

/** Lists the photos of a ship that never reached the server, without which its reports can't be made, and uploads them. */
@Component({
  selector: 'image-sync-status-page',
  imports: [
    IonButton,
    IonButtons,
    IonCard,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSelect,
    IonSelectOption,
    IonSpinner,
    IonTitle,
    IonToolbar,
  ],
  templateUrl: './image-sync-status-page.html',
  styleUrl: './image-sync-status-page.scss',
})
export class ImageSyncStatusPage implements OnInit {
  readonly data = input<PageParameters['ImageSyncStatusPage']['data']>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly missingImages = inject(MissingImagesProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected readonly title = AppConstants.PageTitle.SYNC_STATUS;
  protected readonly texts = ErrorMessage;

  protected readonly ships = signal<readonly ShipChoice[]>([]);
  protected readonly ship = signal<ShipChoice | undefined>(undefined);
  protected readonly fecthingData = signal(true);
  protected readonly shipImageData = signal<readonly MissingImage[]>([]);

  ngOnInit(): void {
    void this.pageInit();
  }

  private async pageInit(): Promise<void> {
    const data = this.data();
    if (!data) {
      await this.appManager.returnUserToHomePage();
    } else if (data.page === 'ReportDownloadPage') {
      const ship = { id: data.shipId, label: `${data.ship_name} - ${data.ship_regno}` };
      this.ships.set([ship]);
      await this.onItemSelection(ship);
    } else {
      const ships = await this.missingImages.getAssignedShips();
      this.ships.set(
        ships.map((ship) => ({ id: ship.ship_id, label: `${ship.ship_name.toUpperCase()} - ${ship.ship_reg_no}` })),
      );
      this.fecthingData.set(false);
    }
  }

  protected async onItemSelection(ship: ShipChoice): Promise<void> {
    this.ship.set(ship);
    this.shipImageData.set([]);
    this.fecthingData.set(true);
    const images = await this.missingImages.getMissingImages(ship.id);
    if (this.ship() !== ship) return;
    this.fecthingData.set(false);
    if (images === 'fail') this.appManager.showToast(ErrorMessage.SOME_THING_WRONG, 'top');
    else this.shipImageData.set(images);
  }

  protected async syncImageClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      this.appManager.showToast(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE, 'bottom');
    } else if (this.sync.syncIsInProcess) {
      this.appManager.showToast(ErrorMessage.SYNC_FAIL_IMAGE_TITLE, 'bottom');
    } else {
      await this.uploadImages();
    }
  }

  private async uploadImages(): Promise<void> {
    this.appManager.showProgressLoader(LoaderMessage.SYNC_MESSAGE, 'SYNC_IMG');
    const images = await this.missingImages.startImageSync(this.shipImageData());
    this.appManager.hideProgressLoader();
    if (images === 'fail') this.appManager.showToast(ErrorMessage.SYNC_FAIL, 'top');
    else this.shipImageData.set(images);
  }

  protected async close(): Promise<void> {
    await this.appManager.showAlert('Warning !', ErrorMessage.SYNC_WARNING);
    await this.backClicked();
  }

  protected backClicked(): Promise<void> {
    return this.navigation.close(this.host);
  }
}
