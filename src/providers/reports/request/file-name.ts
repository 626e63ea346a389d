import { report_case } from '../../../models/app-constants/reports';
import { Status } from '../../../models/app-constants/status';
import { REPORT_KINDS, isAdditional } from '../report-kinds';
import type { ReportOrder } from '../report-data';
import { utcStamp } from './utc-date';
import { codeOf, getKeyValue, wholeNumber } from './values';

const UNSAFE = /^\.+|[/\\]/g;

/** The name of the PDF file, without its ending: ship, report, time and version. */
export function filename({ kind, listed, revision, source }: ReportOrder): string {
  const ship = getKeyValue('ship_name', source.record).trim().replace(UNSAFE, '_').replace(' ', '_');
  const name = `${ship}_${REPORT_KINDS[kind].fileWord.toUpperCase()}_${utcStamp()}`;
  const isOngoing = kind !== report_case.maintenance_vscp && codeOf(source.inspection.status) === Status.PENDING;
  if (isOngoing || isAdditional(kind)) return `${name}_v${listed + 1}`;

  const major = wholeNumber(revision.major);
  return `${name}_v${wholeNumber(revision.last)}_MOD${major > 0 ? `_v${major}` : ''}`;
}
