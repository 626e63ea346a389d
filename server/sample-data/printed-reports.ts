import { Reports, report_case } from '../../src/models/app-constants/reports';
import { UserRole } from '../../src/models/app-constants/users';
import { reportParams, reportSource } from '../../src/providers/reports/report-sources';
import { generateReportObject } from '../../src/providers/reports/request/report-request';
import { utcDate } from '../../src/providers/reports/request/utc-date';
import { DocumentCopy } from '../../src/providers/store/document-copy';
import type { Buckets } from '../buckets.ts';
import type { Database } from '../database.ts';
import { makePaper } from '../reports/paper.ts';
import { fileName } from './files.ts';
import { REPORTS, reportTitle, timeOfReports } from './reports.ts';
import { SAMPLE_INSPECTIONS, inspectionId, isClosed } from './sample-inspections.ts';
import { seedSampleData } from './seed.ts';

const KINDS = [
  [report_case.vscp, REPORTS[Reports.REPORT_VSCP_TYPE]],
  [report_case.inventory, REPORTS[Reports.REPORT_INVENTORY_TYPE]],
  [report_case.manual, REPORTS[Reports.REPORT_MANUAL_TYPE]],
] as const;

/** The sample fleet for people to look at: the reports of its closed inspections are printed, which takes a moment. */
export async function seedWithReports(database: Database, buckets: Buckets): Promise<void> {
  await seedSampleData(database, buckets);
  const documents = new DocumentCopy();
  documents.takeText(JSON.stringify(Array.from(database.documents.all(), ({ leaves: [winner] }) => winner?.revision)));
  for (const inspection of SAMPLE_INSPECTIONS.filter(isClosed)) {
    const params = reportParams(documents, inspectionId(inspection));
    for (const [kind, name] of KINDS) {
      const source = params && reportSource(documents, params, kind);
      if (!source) continue;
      const order = { kind, source, listed: 0, revision: { last: 1, major: 0, minor: 0 }, preview: false };
      const { request } = generateReportObject({ ...order, roles: [UserRole.EXPERT] });
      const date = utcDate(new Date(timeOfReports(inspection)));
      const paper = await makePaper({ ...request, date }, buckets.uploads);
      await buckets.uploads.write(`reports/${fileName(reportTitle(inspection, name))}`, paper);
    }
  }
}
