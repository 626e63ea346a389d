import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { VscpTemplateRow } from '../../models/locations/vscp-template-row';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../documents/db-helper';
import { newDocumentId } from '../store/new-document';
import type { Refused } from '../store/refusals';
import type { Write, Written } from '../store/writes';
import { inspectedShip } from '../ships/inspected-ship';
import { ShipInspections } from '../inspections/ship-inspections';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { ShipCardsProvider } from '../overview/ship-cards';
import { VSCPTemplateFiles, templateOf } from '../value-lists/ship-lists';
import { creationOf, newLocation, newMaterial } from './new-location';
import type { PlannedLocation } from './planned-location';
import { planOfTemplate } from './template-plan';

/** An ongoing inspection has the latest plan, whatever has been closed meanwhile. */
const WORTH_COPYING = [Status.PENDING, Status.COMPLETED];

/** Gives an inspection a whole plan of locations: a template's, or that of another ship. */
@Injectable({ providedIn: 'root' })
export class PlanReplacementProvider {
  private readonly contents = inject(InspectionLocationsProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly inspections = inject(ShipInspections);
  private readonly ships = inject(ShipCardsProvider);
  private readonly server = inject(WebServiceHelperProvider);

  /** The type of template that suits the inspected ship; empty when there is none. */
  templateFor(inspectionId: string): string {
    return templateOf(inspectedShip(this.database.documents, inspectionId)?.ship_type ?? '');
  }

  async readTemplate(shipType: string): Promise<PlannedLocation[] | 'fail'> {
    const reply = await this.server.getJSON<VscpTemplateRow[]>(VSCPTemplateFiles[shipType] ?? '');
    return reply.ok ? planOfTemplate(reply.body) : 'fail';
  }

  /** The user's ships but the inspected one. */
  async otherShips(inspectionId: string): Promise<ShipViewModel[]> {
    const ships = await this.ships.getDashboadData();
    const inspected = this.database.documents.get(inspectionId, DocumentType.INSPECTION)?.ship_id;
    return ships.filter(({ id }) => id !== inspected);
  }

  /** The inspection of a ship that is copied from. */
  sourceOn(shipId: string): Stored<InspectionCreationModel> | undefined {
    return this.inspections.newestWith(WORTH_COPYING, shipId);
  }

  /** The decks of that ship which the inspected one lacks. */
  missingDecks(shipId: string, inspectionId: string): string[] {
    const { documents } = this.database;
    const ship = documents.get(shipId, DocumentType.SHIP);
    const details = documents.get(ship?.general_details ?? '', DocumentType.I_GENERAL_DETAILS);
    const own = this.contents.decksOf(inspectionId);
    return (details?.deck_array ?? []).filter((deck) => !own.includes(deck));
  }

  /**
   * The source's locations as they suit the ship that is inspected, once it has the added decks. A sister ship has the
   * same compartments, marked on the same pictures. What only a client has added isn't copied.
   */
  readPlan(
    source: InspectionCreationModel,
    inspectionId: string,
    isForSister: boolean,
    addedDecks: readonly string[],
  ): PlannedLocation[] {
    const { documents } = this.database;
    const decks = [...this.contents.decksOf(inspectionId), ...addedDecks];
    return documents
      .find({ type: DocumentType.LOCATION, inspection_id: source._id })
      .filter((location) => this.hasExpertMaterial(location))
      .map(({ _id: location_id, ihm_inventory, general_details, tag }) => {
        const deck = decks.includes(general_details.deck) ? general_details.deck : '';
        const ofShip = isForSister ? {} : { compartment_equipment_details: '' };
        const picture = isForSister ? documents.get(tag.image_id, DocumentType.IMAGE) : undefined;
        return {
          ihm_inventory,
          general_details: { ...general_details, ...ofShip, deck },
          mark: picture && { tag, picture },
          materials: documents.find({ type: DocumentType.EXPECTED_HAZARD, location_id }),
        };
      });
  }

  /** Stores these locations in place of all that the inspection has, and adds the decks to its ship. */
  replacePlan(
    inspection_id: string,
    locations: readonly PlannedLocation[],
    addedDecks: readonly string[] = [],
  ): Promise<readonly Written[] | Refused> {
    const { documents } = this.database;
    const former = [
      ...documents.find({ type: DocumentType.LOCATION, inspection_id }),
      ...documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id }),
    ];
    return this.database.writeTogether([
      ...this.additionOf(addedDecks, inspection_id),
      ...former.map(({ _id }) => ({ remove: _id })),
      ...locations.flatMap((location) => writesOf(location, inspection_id)),
    ]);
  }

  private hasExpertMaterial({ expected_hazard_materials }: LocationCreateModel): boolean {
    const materials = this.database.documents.read(expected_hazard_materials);
    return materials.some(({ created_by_client }) => !created_by_client);
  }

  private additionOf(decks: readonly string[], inspectionId: string): Write[] {
    const ship = inspectedShip(this.database.documents, inspectionId);
    if (!ship || !decks.length) return [];
    return [
      {
        change: ship._id,
        type: DocumentType.I_GENERAL_DETAILS,
        fields: ({ deck_array }) => ({
          deck_array: [...deck_array, ...decks.filter((deck) => !deck_array.includes(deck))],
        }),
      },
    ];
  }
}

function writesOf({ materials, mark, ...fields }: PlannedLocation, inspection_id: string): Write[] {
  const location = newLocation(inspection_id, fields);
  const records = materials.map(({ material_name, doc_analysis_result, check_procedures, serial_no }) =>
    newMaterial(location, { material_name, doc_analysis_result, check_procedures, serial_no }),
  );
  if (!mark) return creationOf(location, records);
  // The picture is described anew for this inspection: both documents name the same files.
  const picture = { ...mark.picture, _id: newDocumentId(), _rev: '', parent_doc_id: inspection_id };
  location.tag = { ...mark.tag, image_id: picture._id };
  return [{ create: picture, parent: inspection_id, owner: DocumentType.INSPECTION }, ...creationOf(location, records)];
}
