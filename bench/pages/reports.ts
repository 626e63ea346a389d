import { report_case } from '../../src/models/app-constants/reports';
import { UserRole } from '../../src/models/app-constants/users';
import type { ReportLocationRecord } from '../../src/providers/reports/report-data';
import { generateReportObject } from '../../src/providers/reports/request/report-request';
import { IN_MAINTENANCE, maintainedLocations, orderOf, smallShip } from '../../src/providers/reports/request/test-ship';
import { type Comparison, inWords, time } from './comparison';

const LOCATIONS = 300;
const MATERIALS_EACH = 3;

/** The largest report of a large ship. The first one counts: nobody makes two in a row. */
export async function measure(): Promise<Comparison[]> {
  const source = smallShip(largeShip(), IN_MAINTENANCE);
  const order = orderOf(report_case.maintenance_manual, source, UserRole.CLIENT);
  const built = await time(() => generateReportObject(order));
  const name = `building the manual of ${LOCATIONS} locations and ${LOCATIONS * MATERIALS_EACH} materials, against a second`;
  // A tenth of it: weak phones are up to ten times slower, and nothing else moves on the screen meanwhile.
  return [{ name, ratio: built / 1000, limit: 0.1, detail: inWords(built) }];
}

function largeShip(): ReportLocationRecord[] {
  const places = maintainedLocations(false);
  const materials = places.flatMap((place) => place.materials);
  return Array.from({ length: LOCATIONS / places.length }, (_, round) =>
    places.map(({ location, ...place }, number) => ({
      ...place,
      location: { ...location, display_uid: `L${round}-${number}` },
      materials: materials.slice(number, number + MATERIALS_EACH).map((record) => ({
        ...record,
        material: { ...record.material, display_uid: `${record.material.display_uid}-${round}-${number}` },
      })),
    })),
  ).flat();
}
