import { Hono } from 'hono';
import type { ReportRequest } from '../../src/providers/reports/report-data.ts';
import type { Bucket } from '../buckets.ts';
import { type SignedIn, fail, originOf, success } from '../rest-frame.ts';
import { makePaper } from './paper.ts';
import type { ReportFaults } from './report-faults.ts';

/** Makes PDF files of the reports that devices put together. */
export function reportApi(uploads: Bucket, faults: ReportFaults): Hono<SignedIn> {
  return new Hono<SignedIn>().post('/report_v1/generate-pdf', async (c) => {
    const spoiled = await faults.answerTo(c);
    if (spoiled) return spoiled;
    const request = await c.req.json<ReportRequest>().catch(() => fail(400, 'The request holds no valid JSON.'));
    if (!Array.isArray(request.reportdata)) fail(400, 'The request holds no "reportdata".');
    // Two reports of the same minute have the same name, and neither may replace the other.
    const name = String(request.filename).replace(/[^\w-]+/g, '_');
    const key = `reports/${name}_${crypto.randomUUID()}.pdf`;
    await uploads.write(key, await makePaper(request, uploads));
    return c.json(success(`${originOf(c)}/storage/zl-ihm-prod/${key}`));
  });
}
