import { Component, computed, input, output } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { createOutline, eyeOutline, qrCodeOutline, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { type ListedLocation, type ListedMaterial, missingDetails } from '../../providers/inspections/listed-location';
import { resultLook } from '../../components/checks/result-chip';
import { ListIcon } from '../../components/screen/list-icon';
import { StateMark } from '../../components/screen/state-mark';

/** One location with its materials, each of which leads to its check. */
@Component({
  selector: 'location-checks',
  imports: [IonCard, ListIcon, StateMark],
  templateUrl: './location-checks.html',
  styleUrl: './location-checks.scss',
})
export class LocationChecks {
  readonly location = input.required<ListedLocation>();
  /** Shows results by colour instead of what is done. */
  readonly isInventory = input(false);
  readonly canDelete = input(false);
  /** Ways into the location: true to change it, false to look at it. */
  readonly entries = input.required<readonly boolean[]>();

  /** The material to check, "" for the location as a whole. */
  readonly checked = output<string>();
  readonly opened = output<boolean>();
  readonly pictured = output();
  readonly coded = output<string>();
  readonly deleted = output<ListedMaterial>();

  protected readonly icons = { createOutline, eyeOutline, qrCodeOutline, trashOutline };
  protected readonly defaultImage = AppConstants.IMAGE_PATH.DEFAULT_IMG_PATH;
  protected readonly name = computed(() => {
    const { compartmentEquipment, components } = this.location();
    return `${compartmentEquipment} - ${components}`;
  });

  /** For whoever can add it. */
  protected readonly missing = computed(() => (this.entries().includes(true) ? missingDetails(this.location()) : []));

  /** Only once: without a connection, that picture may be missing too. */
  protected showDefault(image: HTMLImageElement): void {
    if (!image.src.endsWith(this.defaultImage)) image.src = this.defaultImage;
  }

  protected bandOf({ onboardinngCheckResult }: ListedMaterial) {
    return this.isInventory() ? resultLook(onboardinngCheckResult) : undefined;
  }
}
