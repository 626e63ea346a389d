import { Component, OnInit, inject, input, signal } from '@angular/core';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { ListState } from '../../components/screen/list-state';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ImageModel } from '../../models/pictures/image-model';
import type { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { ShipLibrary } from '../../providers/maintenance/ship-library';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { thisPage } from '../../providers/screen/this-page';

interface PicturedEntry extends IhmLibraryModel {
  readonly imageData: Stored<ImageModel>;
  readonly thumbnail: string;
}

/** A dialog in which one picture is chosen out of a ship's library: a photo, or the screenshot of a document. */
@Component({
  selector: 'library-screenshot-popup-page',
  imports: [DialogFrame, ListState],
  template: `
    <dialog-frame heading="IHM Library">
      @for (entry of ihmLibraryArr(); track entry._id) {
        <div class="card-row">
          <button (click)="page.close(entry)">
            <img [src]="entry.thumbnail" alt="" />
            <div>
              <h2>{{ entry.name }}</h2>
              <p>{{ entry.product_component_name }}</p>
              <p>{{ entry.reference }}</p>
            </div>
          </button>
        </div>
      } @empty {
        <list-state empty="The IHM Library has no pictures." [isLoading]="isLoading()" />
      }
    </dialog-frame>
  `,
  styles: `
    .card-row + .card-row {
      border-top: 1px solid var(--ion-border-color);
    }
  `,
})
export class LibraryScreenshotPopupPage implements OnInit {
  readonly ship_id = input.required<string>();

  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(StoredFiles);
  private readonly library = inject(ShipLibrary);
  protected readonly page = thisPage<'LibraryScreenshotPopupPage'>();
  protected readonly ihmLibraryArr = signal<readonly PicturedEntry[]>([]);
  protected readonly isLoading = signal(true);

  ngOnInit(): void {
    void this.getIhmLibraryData();
  }

  private async getIhmLibraryData(): Promise<void> {
    const entries = (await this.library.documentsOf(this.ship_id())) ?? [];
    const pictured = await Promise.all(entries.map((entry) => this.withPicture(entry)));
    this.ihmLibraryArr.set(pictured.flat());
    this.isLoading.set(false);
  }

  /** Empty for an entry without one. */
  private async withPicture(entry: IhmLibraryModel): Promise<PicturedEntry[]> {
    const screenshot = entry.ihmlib_pdf && entry.ihmlib_pdf_screenshot;
    const imageData = this.database.documents.get(entry.ihmlib_image || screenshot, DocumentType.IMAGE);
    if (!imageData) return [];
    return [{ ...entry, imageData, thumbnail: await this.files.thumbnailOf(imageData) }];
  }
}
