import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { LastAccessedShipModel } from '../../models/session/last-accessed-ship-model';
import { DbHelperProvider } from '../documents/db-helper';

/** Notes on which ship the user works: the next synchronisation keeps to its inspections and files. */
@Injectable({ providedIn: 'root' })
export class LastAccessedShip {
  private readonly database = inject(DbHelperProvider);

  async note(shipId: string): Promise<void> {
    const { USERNAME: username } = AppConstants;
    const selector = { type: DocumentType.LAST_ACCESSED_SHIP, channels: channel_type.USERPROFILE_CHANNEL + username };
    const [ship, found] = await Promise.all([
      this.database.getRecordById(shipId, DocumentType.SHIP),
      this.database.getDataFromLocalDb<LastAccessedShipModel>(selector),
    ]);
    if (ship === 'fail' || found === 'fail') return;
    const last_accessed_ships = [ship.channels];
    const [current] = found.docs;
    if (!current) {
      const document = Object.assign(new LastAccessedShipModel(), { last_accessed_ships, username });
      await this.database.createDocument(document, username);
    } else if (current.last_accessed_ships[0] !== ship.channels) {
      await this.database.changeDocument<LastAccessedShipModel>(current._id, { last_accessed_ships });
    }
  }
}
