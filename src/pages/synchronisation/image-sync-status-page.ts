import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cloudUploadOutline } from 'ionicons/icons';
import { ChoiceField } from '../../components/forms/choice-field';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { DeviceFacts } from '../../providers/device/device-facts';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { thisPage } from '../../providers/screen/this-page';
import { MissingImage, MissingImagesProvider } from '../../providers/overview/missing-images';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

addIcons({ cloudUploadOutline });

const { ErrorMessage, LoaderMessage } = AppConstants;

interface ShipChoice {
  readonly id: string;
  readonly label: string;
}

/** Lists the photos of a ship that never reached the server, without which its reports can't be made, and uploads them. */
@Component({
  selector: 'image-sync-status-page',
  imports: [ChoiceField, IonButton, IonCard, IonContent, IonFooter, IonIcon, ListState, PageHeader],
  templateUrl: './image-sync-status-page.html',
  styleUrl: './image-sync-status-page.scss',
})
export class ImageSyncStatusPage implements OnInit {
  readonly data = input<PageParameters['ImageSyncStatusPage']['data']>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly missingImages = inject(MissingImagesProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly page = thisPage<'ImageSyncStatusPage'>();

  protected readonly title = 'Synchronize missing images';
  protected readonly texts = ErrorMessage;

  private readonly ships = signal<readonly ShipChoice[]>([]);
  protected readonly labels = computed(() => this.ships().map(({ label }) => label));
  protected readonly ship = new FormControl('', { nonNullable: true });
  protected readonly chosen = toSignal(this.ship.valueChanges);
  protected readonly fecthingData = signal(true);
  protected readonly shipImageData = signal<readonly MissingImage[]>([]);
  private readonly lists = new LatestOnly();

  constructor() {
    this.ship.valueChanges.pipe(takeUntilDestroyed()).subscribe((label) => void this.onItemSelection(label));
  }

  ngOnInit(): void {
    void this.pageInit();
  }

  private async pageInit(): Promise<void> {
    const data = this.data();
    if (!data) {
      await this.appManager.returnUserToHomePage();
    } else if (data.page === 'ReportDownloadPage') {
      const label = `${data.ship_name} - ${data.ship_regno}`;
      this.ships.set([{ id: data.shipId, label }]);
      this.ship.setValue(label);
      this.ship.disable({ emitEvent: false });
    } else {
      const ships = await this.missingImages.getAssignedShips();
      this.ships.set(
        ships.map((ship) => ({ id: ship.ship_id, label: `${ship.ship_name.toUpperCase()} - ${ship.ship_reg_no}` })),
      );
      this.fecthingData.set(false);
    }
  }

  private async onItemSelection(label: string): Promise<void> {
    const isLatest = this.lists.begin();
    const ship = this.ships().find((choice) => choice.label === label);
    this.shipImageData.set([]);
    if (!ship) return this.fecthingData.set(false);
    this.fecthingData.set(true);
    const images = await this.missingImages.getMissingImages(ship.id);
    if (!isLatest()) return;
    this.fecthingData.set(false);
    if (images === 'fail') this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    else this.shipImageData.set(images);
  }

  protected async syncImageClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      this.appManager.showToast(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE, 'bottom');
    } else if (this.sync.syncIsInProcess) {
      this.appManager.showToast('Oops! Sync failed.', 'bottom');
    } else {
      await this.uploadImages();
    }
  }

  private async uploadImages(): Promise<void> {
    this.appManager.showProgressLoader(LoaderMessage.SYNC_MESSAGE, 'SYNC_IMG');
    const images = await this.missingImages.startImageSync(this.shipImageData());
    this.appManager.hideProgressLoader();
    if (images === 'fail') this.appManager.showFailure(ErrorMessage.SYNC_FAIL);
    else this.shipImageData.set(images);
  }

  protected async close(): Promise<void> {
    await this.appManager.showAlert(
      'Warning !',
      'Once the synchronization is completed, please generate the report from your mobile device. <br/></br>If you need to generate the report from another device, please synchronize your other devices before generating or consulting the report.',
    );
    await this.page.close();
  }
}
