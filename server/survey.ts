import type { Hono } from 'hono';
import {
  MODIFICATION_HISTORY,
  MODIFICATION_HISTORY_NAME,
  PRIORITY_STATUS,
  STATUS_HISTORY,
} from '../src/models/app-constants/status';
import type { LocationCreateModel } from '../src/models/locations/location-create-model';
import { inOrderOf, sortDatawithKey } from '../src/providers/formats/lists';
import type { Database } from './database.ts';
import type { DocumentStore } from './document-store.ts';
import { type Content, changed, timeStamp } from './document.ts';
import type { PasswordCheck } from './password-check.ts';
import { fail } from './rest-frame.ts';
import type { Revision } from './revisions.ts';
import { staffConsole } from './staff-console.ts';

const { READY_FOR_ZL_SURVEY, PENDING_REVIEW, DECLINED, VALIDATED } = MODIFICATION_HISTORY;

const VERDICTS = {
  review: { status: PENDING_REVIEW, dateField: 'PENDING_REVIEW_DATE' },
  denied: { status: DECLINED, dateField: 'DECLINED_DATE' },
  validated: { status: VALIDATED, dateField: 'VALIDATED_DATE' },
} as const;

const WAITING: readonly number[] = [READY_FOR_ZL_SURVEY, PENDING_REVIEW];

export type Verdict = keyof typeof VERDICTS;

/** Plays the society's surveyor, who reviews what a ship owner has changed of a material. */
export async function survey(
  documents: DocumentStore,
  materialId: string,
  verdict: Verdict,
  reason = '',
): Promise<void> {
  const { status, dateField } = VERDICTS[verdict];
  if (verdict === 'denied' && !reason) fail(400, 'A denial needs its reason.');
  await documents.change(() => {
    const material = documents.read(materialId);
    const modification = waitingModifications(documents).find(({ hazard_id }) => hazard_id === materialId);
    if (!material || !modification) fail(404, `Nothing of ${materialId} waits for the survey.`);
    const history_status = verdict === 'denied' ? STATUS_HISTORY.DENIED : modification['history_status'];
    const job = { soc_id: `SJ-${documents.lastSeq}`, job_submit_cdt: timeStamp() };
    return [
      changed(modification, {
        ...(!modification['soc_id'] && job),
        ...(reason && { reason }),
        modification_status: status,
        history_status,
        [dateField]: timeStamp(),
      }),
      changed(material, { last_modification_status: status, last_history_status: history_status }),
      ...(verdict === 'validated' ? withNextRevision(documents, modification) : []),
    ];
  });
}

/** By these counts of its inspection the ship owner's reports are numbered. */
function withNextRevision(documents: DocumentStore, { inspection_id, priority }: Revision): Content[] {
  const inspection = documents.read(String(inspection_id));
  if (!inspection) return [];
  const isMajor = Number(priority) === PRIORITY_STATUS.MAJOR;
  const count = isMajor ? 'last_inspection_Number_version' : 'last_minor_revision_number';
  const last_modification_priority = isMajor ? PRIORITY_STATUS.MAJOR : PRIORITY_STATUS.MINOR;
  return [changed(inspection, { last_modification_priority, [count]: (Number(inspection[count]) || 0) + 1 })];
}

function placeOf(documents: DocumentStore, { inspection_id, location_id }: Revision): string {
  const inspection = documents.read(String(inspection_id));
  const ship = documents.read(String(inspection?.['ship_id']));
  const details = documents.read(String(ship?.['general_details']));
  const location = documents.read(String(location_id)) as Partial<LocationCreateModel> | undefined;
  const { location_zone, compartment_equipment } = location?.general_details ?? {};
  return [details?.['ship_name'], location_zone, compartment_equipment].filter(Boolean).join(', ');
}

/** The newest first. Of a material that two people have changed apart, the newest change counts. */
function waitingModifications(documents: DocumentStore): Revision[] {
  const records = inOrderOf('cdt', documents.ofType('history'));
  const newest = new Map(records.map((record) => [record['hazard_id'], record]));
  const waiting = [...newest.values()].filter(({ modification_status: status }) => WAITING.includes(Number(status)));
  return sortDatawithKey(waiting, 'cdt');
}

/** The same for a person at the command line. */
export function surveyConsole(database: Database, passwords: PasswordCheck): Hono {
  const { documents } = database;
  const routes = staffConsole(database, passwords);

  routes.get('/', (c) => {
    const lines = waitingModifications(documents).map((modification) => {
      const { hazard_id, hazard_name, modification_status } = modification;
      const state = modification_status === PENDING_REVIEW ? 'PENDING_REVIEW' : 'READY_FOR_ZL_SURVEY';
      return `${hazard_id}  ${hazard_name}  ${MODIFICATION_HISTORY_NAME[state]}  ${placeOf(documents, modification)}\n`;
    });
    const usage = `curl -u dora:vantor ${c.req.url}/MATERIAL/VERDICT -d 'REASON'`;
    return c.text(`${lines.join('')}\nTo answer: ${usage}\nVerdicts: ${Object.keys(VERDICTS).join(', ')}\n`);
  });

  routes.post('/:material/:verdict{review|denied|validated}', async (c) => {
    const { material, verdict } = c.req.param();
    await survey(documents, material, verdict as Verdict, await c.req.text());
    return c.text('Done.\n');
  });

  return routes;
}
