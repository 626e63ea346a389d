import { Component, computed, inject, input, output } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { ChosenFile, FileEntry } from '../../models/pictures/chosen-file';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { ShipCreationService } from '../../providers/ships/ship-creation-service';
import { PhotoTile } from '../../components/pictures/photo-tile';

const { ErrorMessage, WARNINGS } = AppConstants;

/** The two places of a check's photos, as its form names them. */
type PhotoPlace = 'photo1' | 'photo2';

/** A photo that was just taken. */
export interface Photograph {
  readonly place: PhotoPlace;
  readonly file: ChosenFile;
}

/** The two photos of a check. The second may be one of the ship's library instead. */
@Component({
  selector: 'check-photos',
  imports: [PhotoTile],
  template: `
    @for (photo of photos(); track photo.place) {
      <photo-tile
        [control]="controls()[photo.place]"
        [label]="photo.label"
        [subject]="location().locName"
        [subtitle]="location().compartmentEquipment"
        [message]="message()"
        [hasLibrary]="hasLibrary() && photo.place === 'photo2'"
        (taken)="taken.emit({ place: photo.place, file: $event })"
        (libraryAsked)="openIHMLibraryPopup()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: 12px;
      max-width: 30rem;
      align-items: start;
    }
  `,
  host: { role: 'group', 'aria-label': 'Add Photo' },
})
export class CheckPhotos {
  readonly controls = input.required<Record<PhotoPlace, FormControl<FileEntry>>>();
  readonly inspectionId = input.required<string>();
  readonly location = input.required<LocationViewModel>();
  readonly isVisual = input.required<boolean>();
  readonly isOngoing = input.required<boolean>();
  readonly hasLibrary = input.required<boolean>();
  readonly taken = output<Photograph>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly ships = inject(ShipCreationService);

  protected readonly photos = computed(() => {
    const [first, second] = this.labels();
    return [{ place: 'photo1', label: first } as const, { place: 'photo2', label: second } as const];
  });
  protected readonly message = computed(() => (this.isVisual() ? WARNINGS.PROVIDE_VIS_IMGS : WARNINGS.PROVIDE_IMGS));

  private readonly labels = computed(() => {
    if (!this.isVisual()) return ['Close-up photo', 'Zoom-out photo'] as const;
    if (this.isOngoing()) return ['Document or name plate', 'Photo'] as const;
    return ['Photo of document or Photo', 'Additional Photo of document'] as const;
  });

  protected async openIHMLibraryPopup(): Promise<void> {
    const inspection = this.database.documents.get(this.inspectionId(), DocumentType.INSPECTION);
    if (!inspection) return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    const { docs } = await this.ships.gethmLibraryData(inspection.ship_id);
    if (!docs.length)
      return this.appManager.showAlert(
        ErrorMessage.INFORMATION,
        'This action is not available because the IHM Library is empty.',
      );
    const chosen = await this.navigation.openModal('LibraryScreenshotPopupPage', { ship_id: inspection.ship_id });
    if (!chosen) return;
    const { photo2 } = this.controls();
    photo2.setValue(chosen.imageData._id);
    photo2.markAsDirty();
  }
}
