import { report_case } from '../../src/models/app-constants/reports';
import { UserRole } from '../../src/models/app-constants/users';
import { InspectionCreationModel } from '../../src/models/inspections/inspection-creation-model';
import { ShipGeneralDetailsModel } from '../../src/models/ships/ship-general-details-model';
import { reportParams, reportSource } from '../../src/providers/reports/report-sources';
import { generateReportObject } from '../../src/providers/reports/request/report-request';
import { DocumentCopy } from '../../src/providers/store/document-copy';
import { type Comparison, inWords, time } from './comparison';
import { SERVER_FLEET, fleet, stored } from './fleet';
import { INSPECTION, LOCATIONS, MATERIALS, largeInspection } from './large-inspection';

/** The largest report of a large ship. The first one counts: nobody makes two in a row. */
export async function measure(): Promise<Comparison[]> {
  const documents = fullCopy();
  const made = await time(() => makeManual(documents));
  const name = `gathering and building the manual of ${LOCATIONS} locations and ${MATERIALS} materials, against a second`;
  // A quarter of it: a weak phone is four times slower, and hardly anything moves on its screen meanwhile.
  return [{ name, ratio: made / 1000, limit: 0.25, detail: inWords(made) }];
}

function makeManual(documents: DocumentCopy): void {
  const kind = report_case.maintenance_manual;
  const params = reportParams(documents, INSPECTION);
  const source = params && reportSource(documents, params, kind);
  if (source?.locations.length !== LOCATIONS) throw new Error('There are locations missing.');
  const revision = { last: 1, major: 0, minor: 0 };
  generateReportObject({ kind, source, listed: 1, revision, preview: false, roles: [UserRole.CLIENT] });
}

/** The inspection among those of a whole fleet, in memory. */
function fullCopy(): DocumentCopy {
  const documents = [
    stored(new InspectionCreationModel(), INSPECTION, `INSPECTION_${INSPECTION}`, { general_details: 'details' }),
    stored(new ShipGeneralDetailsModel(), 'details', 'SHIP_1', { ship_name: 'Large ship' }),
    ...largeInspection(),
  ];
  const copy = new DocumentCopy();
  copy.takeText(JSON.stringify([...fleet(...SERVER_FLEET), ...documents]));
  return copy;
}
