import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ExpectedMaterials } from '../../components/locations/expected-materials';
import { PageHeader } from '../../components/screen/page-header';
import { LocationCreationProvider, type MaterialEntries } from '../../providers/locations/location-creation';
import { MyRights } from '../../providers/rights/my-rights';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';

/** Adds a material to a location whose inventory is being maintained. */
@Component({
  selector: 'add-new-hazard-page',
  imports: [ExpectedMaterials, IonContent, PageHeader],
  template: `
    <page-header heading="New hazardous material" />
    <ion-content>
      <div class="page">
        <expected-materials
          isSingle
          [inspectionId]="inspectionid()"
          [locationId]="locationid()"
          [mayAddCeramicFibre]="may().addCeramicFibre"
          (saved)="save($event)"
          (inspected)="inspect($event)"
        />
      </div>
    </ion-content>
  `,
})
export class AddNewHazardPage {
  readonly inspectionid = input.required<string>();
  readonly locationid = input.required<string>();

  private readonly locations = inject(LocationCreationProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'AddNewHazardPage'>();
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);
  private readonly syncRequests = inject(SyncRequests);

  protected readonly may = computed(() => this.rights.in(this.inspectionid(), { mode: 'AddNewHazardPage' }));

  protected async save(materials: MaterialEntries): Promise<void> {
    if (await this.store(materials)) await this.page.close();
  }

  protected async inspect(materials: MaterialEntries): Promise<void> {
    if (!(await this.store(materials))) return;
    const inspectionId = this.inspectionid();
    this.syncRequests.ofInspection(inspectionId);
    const check = this.locations.toInspect(this.locationid());
    if (!check) return;
    await this.navigation.replace('OnboardCheckingPage', {
      ...check,
      inspectionId,
      isInspectionEditAllowed: true,
      prevPage: 'AddNewHazardPage',
      isSingleHazmat: true,
    });
  }

  private async store(materials: MaterialEntries): Promise<boolean> {
    const location = { _id: this.locationid(), inspection_id: this.inspectionid() };
    return (await this.saving.run(() => this.locations.addMaterials(location, materials))) !== undefined;
  }
}
