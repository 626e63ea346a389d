import { Injectable, inject, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { report_case } from '../../models/app-constants/reports';
import { DbHelperProvider } from '../documents/db-helper';
import { fetchFileUrlFromS3Url } from '../formats/file-address';
import { Refusal } from '../server/refusal';
import { ServerCalls } from '../server/server-calls';
import { isRefused } from '../store/refusals';
import { recordsOf } from './recorded-report';
import type { BuiltReport, ReportOrder } from './report-data';
import { REPORT_KINDS } from './report-kinds';
import { LACKS, UNBUILT, UNMADE, UNREADABLE, UNRECORDED, incomplete, serversRefusal } from './report-refusals';
import { ReportServiceProvider } from './report-service';
import { reportSource } from './report-sources';
import { marksOfReported, validatedChanges } from './reported-changes';
import { generateReportObject } from './request/report-request';

const { maintenance_manual, maintenance_vscp, maintenace_inventory } = report_case;

export interface ReportWish {
  readonly inspectionId: string;
  readonly kind: report_case;
  /** To look at, and not to be kept. */
  readonly preview?: boolean;
  /** How many modifications the report covers. */
  readonly itemCount?: number;
}

/** The report was made, lies ready as a preview, waits for photos that the server has to have first, or was refused. */
export type ReportOutcome =
  'success' | { readonly preview: string } | { readonly missingPhotos: BuiltReport['missingSamplePhotos'] } | Refusal;

/** Has the server make reports of what the store holds, and records them. Nothing is recorded of one that failed. */
@Injectable({ providedIn: 'root' })
export class ReportDataProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly reports = inject(ReportServiceProvider);
  private readonly server = inject(ServerCalls);

  /** The kind of report that is being made. */
  readonly underWay = signal<report_case | undefined>(undefined);

  createReportByType(wish: ReportWish): Promise<ReportOutcome> {
    return this.follow(wish, (order) => this.make(order, wish.itemCount));
  }

  /**
   * The three reports of a ship's maintenance: the manual, then the check plan and the inventory that go with it. Once all
   * are recorded, the validated modifications count as reported.
   */
  createInventoryAndManual(inspectionId: string, itemCount?: number): Promise<ReportOutcome> {
    return this.follow({ inspectionId, kind: maintenance_manual }, async (order) => {
      const changes = validatedChanges(this.database.documents, inspectionId);
      const manual = await this.make(order, itemCount);
      if (manual !== 'success') return manual;
      const plan = await this.make({ ...order, kind: maintenance_vscp }, itemCount);
      const inventory = await this.make({ ...order, kind: maintenace_inventory }, itemCount);
      const failure = [plan, inventory].find((outcome) => outcome instanceof Refusal);
      if (failure) return incomplete(failure);
      const marked = await this.database.writeTogether(marksOfReported(this.database.documents, changes));
      return isRefused(marked) ? incomplete(UNRECORDED) : 'success';
    });
  }

  private async follow(wish: ReportWish, make: (order: ReportOrder) => Promise<ReportOutcome>): Promise<ReportOutcome> {
    this.underWay.set(wish.kind);
    try {
      const order = await this.prepare(wish);
      return order instanceof Refusal ? order : await make(order);
    } catch {
      return UNBUILT;
    } finally {
      this.underWay.set(undefined);
    }
  }

  /** Everything that the store holds for the report at this moment. */
  private async prepare({ inspectionId, kind, preview = false }: ReportWish): Promise<ReportOrder | Refusal> {
    if (!(await this.database.bringCopyUpToDate())) return UNREADABLE;
    const params = this.reports.getReportDetailsdByID(inspectionId);
    if (!params) return UNBUILT;
    const source = reportSource(this.database.documents, params, kind);
    if (!source) return new Refusal(AppConstants.ErrorMessage.LOCATION_NOT_FOUND);
    return {
      kind,
      source,
      listed: this.reports.getReportByType(REPORT_KINDS[kind].recordType, inspectionId).length,
      revision: this.reports.getLastRevisionNumber(kind, params),
      preview,
      roles: AppConstants.LOGGED_IN_USER_ROLE,
    };
  }

  private async make(order: ReportOrder, itemCount?: number): Promise<ReportOutcome> {
    const { kind, preview, source } = order;
    this.underWay.set(kind);
    // First the screen says what is under way: building a large report holds it up.
    await new Promise((resolve) => setTimeout(resolve));
    const built = generateReportObject(order);
    const [lack] = built.lacking;
    if (lack === 'samplePhotos') return { missingPhotos: built.missingSamplePhotos };
    if (lack) return LACKS[lack];
    const address = await this.server.ask(AppConstants.GENERATE_REPORTS, isAnswer, built.request);
    if (address instanceof Refusal) return serversRefusal(address);
    if (address === null || address === 'null') return UNMADE;
    if (preview) return { preview: fetchFileUrlFromS3Url(address) };
    const cdt = this.reports.timeOfNext(kind, source.inspection._id);
    const report = { ...built, kind, inspectionId: source.inspection._id, address, itemCount, cdt };
    const recorded = await this.database.writeTogether(recordsOf(report));
    return isRefused(recorded) ? UNRECORDED : 'success';
  }
}

/** An address names a folder and a file there. */
function isAnswer(data: unknown): data is string | null {
  return data === null || data === 'null' || (typeof data === 'string' && data.includes('/'));
}
