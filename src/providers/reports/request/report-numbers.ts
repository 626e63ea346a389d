import { report_case } from '../../../models/app-constants/reports';
import { Status } from '../../../models/app-constants/status';
import { UserRole } from '../../../models/app-constants/users';
import type { BuiltReport, ReportOrder } from '../report-data';
import { isManual } from '../report-kinds';
import { codeOf, getKeyValue, wholeNumber } from './values';

export interface ReportNumbers {
  readonly ihmInventoryNo: string;
  readonly revisionNo: string;
  /** Only in a manual for a client. */
  readonly minorModRevNo?: string;
  readonly revision: BuiltReport['revision'];
}

/** Under which numbers a report stands: those of a closed inspection change by a surveyor's validation alone. */
export function reportNumbers(order: ReportOrder): ReportNumbers {
  const { kind, roles, source } = order;
  const { inspection } = source;
  const revision = {
    last: wholeNumber(order.revision.last),
    major: wholeNumber(order.revision.major),
    minor: wholeNumber(order.revision.minor),
  };
  const ihmInventoryNo = getKeyValue('inspection_number', inspection);
  if (kind === report_case.report_additional_sample && roles.includes(UserRole.EXPERT)) {
    const { request, report } = samplingRequest(getKeyValue('request_count', inspection));
    return {
      ihmInventoryNo,
      revisionNo: `V${request}.${report}`,
      revision: { ...revision, last: wholeNumber(request), major: 0 },
    };
  }

  const status = codeOf(inspection.status);
  if (status === Status.PENDING) {
    const last = revision.last + 1;
    return { ihmInventoryNo, revisionNo: `${last}.0`, revision: { ...revision, last, major: 0 } };
  }
  const isClosed = status === Status.COMPLETED || status === Status.MAINTENANCE_STARTED;
  if (!isClosed || getKeyValue('last_modification_priority', inspection) === '') {
    return { ihmInventoryNo: '', revisionNo: '', revision };
  }
  return {
    ihmInventoryNo: revision.major > 0 ? `${ihmInventoryNo}_v${revision.major}` : ihmInventoryNo,
    revisionNo: `${revision.last}.0`,
    ...(isManual(kind) && roles.includes(UserRole.CLIENT) && { minorModRevNo: `${revision.minor}.0` }),
    revision,
  };
}

/** Which of the client's requests for samples an expert reports on, and how many reports there were of it. */
function samplingRequest(count: string | number): { readonly request: string; readonly report: string } {
  const [request, report] = String(count || '0#0').split('#');
  return { request: !request || request === '0' ? '1' : request, report: report || '0' };
}
