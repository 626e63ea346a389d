import type { Content } from 'pdfmake/interfaces.js';
import { Reports } from '../../src/models/app-constants/reports';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import { counts, inventory } from './inventory.ts';
import type { Pictures } from './pictures.ts';
import { checkPlan, sampleList } from './plan.ts';
import { type Row, type Tables, blockOf } from './request-blocks.ts';
import { sampling } from './sampling.ts';

/** What follows the title, by kind of report: what is on board first, then how it was found. */
export function contentsOf(request: ReportRequest, pictures: Pictures): Content[] {
  switch (request.reporttype) {
    case Reports.VSCP:
      return [checkPlan(request.reportdata)];
    case Reports.SAMPLE_LIST:
    case Reports.ADDITIONAL_SAMPLE_LIST:
      return [sampleList(request.reportdata as Row[])];
    case Reports.ASSESSMENT:
      return ['The risk level of each asbestos finding stands in the IHM inventory and in the IHM manual.'];
    default:
      return blocks(request, pictures);
  }
}

function blocks(request: ReportRequest, pictures: Pictures): Content[] {
  const block = <T>(name: string, show: (value: T) => Content): Content[] => {
    const value = blockOf<T>(request, name);
    return value === undefined ? [] : [show(value)];
  };
  return [
    ...block<Tables>('inventoryReportdata', inventory),
    ...block('hazmat_per_location', counts),
    ...block<Tables>('sampling', (tables) => sampling(tables, 'On board, or possibly so', pictures)),
    ...block<Tables>('sampling_not_contained', (tables) => sampling(tables, 'Checked, and not on board', pictures)),
    ...block('vscpReportdata', checkPlan),
  ];
}
