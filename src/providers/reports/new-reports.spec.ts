import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { report_case } from '../../models/app-constants/reports';
import { NativeApiProvider } from '../files/native-api';
import { storeInspection } from '../inspections/test-inspection';
import { AppManagerProvider } from '../screen/app-manager';
import { Events } from '../screen/events';
import { NavigationProvider } from '../screen/navigation';
import { Refusal } from '../server/refusal';
import { Sync1Provider } from '../synchronisation/sync1';
import { NewReports } from './new-reports';
import { ReportDataProvider, type ReportOutcome, type ReportWish } from './report-making';

const { inventory, manual, maintenance_manual, sampling_strategy, vscp } = report_case;
const { ALERT_TXT, ErrorMessage } = AppConstants;

interface Situation {
  readonly inspection?: object;
  readonly isFrench?: boolean;
  readonly isOnline?: boolean;
  /** Given to every question; a tap beside it gives none. */
  readonly answer?: string;
  readonly outcome?: ReportOutcome;
}

/** What the user is told and asked, and what happens, in one list. */
async function start(situation: Situation) {
  const events: string[] = [];
  const note = (event: string) => async () => void events.push(event);
  const make = async () => {
    events.push('made');
    return situation.outcome ?? 'success';
  };
  const making = { createReportByType: make, createInventoryAndManual: make, underWay: signal(undefined) };
  const navigation = {
    openModal: async (_page: string, { data }: { data: { imgArr: string[] } }) => {
      events.push(...data.imgArr);
      return { status: 'SYNC' };
    },
    push: async (page: string) => void events.push(page),
  };
  const sync = { syncIsInProcess: false };
  TestBed.configureTestingModule({
    providers: [
      { provide: ReportDataProvider, useValue: making },
      { provide: NavigationProvider, useValue: navigation },
      { provide: Sync1Provider, useValue: sync },
    ],
  });
  const stored = [
    { _id: 'i', type: 'inspection', general_details: 'd', ihm_hazmat_expert_company: 'c', ...situation.inspection },
    { _id: 'd', type: 'i_general_details', flag: situation.isFrench ? ' French Flag' : 'France (FR)' },
    { _id: 'c', type: 'i_ihm_hazmat_expert_company', name: 'Zelmar EXPLOITATION' },
  ];
  await storeInspection(stored);
  Object.assign(TestBed.inject(AppManagerProvider), {
    ask: async (_title: string, question: string) => {
      events.push(question);
      return situation.answer;
    },
    during: (work: () => Promise<void>) => work(),
    presentToast: (text: string) => void events.push(text),
    showAlert: async (_title: string, text: string) => void events.push(text),
    tell: async ({ message }: Refusal) => void events.push(message),
  });
  Object.assign(TestBed.inject(NativeApiProvider), {
    isInternetAvaliable: () => situation.isOnline ?? true,
    openURL: (address: string) => note(address)(),
  });
  const send = vi.fn();
  TestBed.inject(Events).subscribe('saved', send);
  const reports = TestBed.inject(NewReports);
  const create = (wish: Partial<ReportWish>) => reports.create({ inspectionId: 'i', kind: vscp, ...wish });
  return { create, events, send, sync };
}

const documents = (...supporting_documents: string[]) => ({ supporting_documents });
const CONFIRM = { answer: ALERT_TXT.TXT_CONFIRM };

describe('Before a report', () => {
  it.each<[string, report_case, Situation, string[]]>([
    ['nothing', inventory, {}, ['made']],
    ['no connection', vscp, { isOnline: false }, [ErrorMessage.NO_INTERNET_REPORT]],
    ['no connection', inventory, { isOnline: false }, [ErrorMessage.NO_NEWTROK_FOUND_MESSAGE]],
    ['a French ship', vscp, { isFrench: true, answer: 'YES' }, [ALERT_TXT.MSG_ZL_EXPLOITATION, 'made']],
    ['a French ship', vscp, { isFrench: true }, [ALERT_TXT.MSG_ZL_EXPLOITATION]],
    ['no notes', sampling_strategy, CONFIRM, [ErrorMessage.GENERATE_WITHOUT_COMMENT, 'made']],
    ['notes', sampling_strategy, { inspection: { strategyReportComment: 'By deck' } }, ['made']],
    ['an empty place', manual, { inspection: documents('a', '', 'c', 'd', 'e') }, [ErrorMessage.SUPPORT_DOCS_WARN]],
    ['no documents', maintenance_manual, CONFIRM, [ErrorMessage.SUPPORT_DOCS_WARN, 'made']],
    ['all documents', manual, { inspection: documents('a', 'b', 'c', 'd') }, ['made']],
  ])('%s makes users read or answer what it has to (kind %i)', async (_what, kind, situation, expected) => {
    const { create, events } = await start(situation);
    expect(await create({ kind })).toBe(expected.includes('made'));
    expect(events).toEqual(expected);
  });

  it.each([
    ['one that ends soon', 5, ['made']],
    ['one that takes long', 60, [ErrorMessage.SYNC_BUSY_MESSAGE]],
  ])('a synchronisation is waited for: %s', async (_what, seconds, expected) => {
    const { create, events, sync } = await start({});
    vi.useFakeTimers();
    sync.syncIsInProcess = true;
    setTimeout(() => (sync.syncIsInProcess = false), seconds * 1000);
    const made = create({});
    await vi.advanceTimersByTimeAsync(20_000);
    vi.useRealTimers();
    expect(await made).toBe(expected.includes('made'));
    expect(events).toEqual(expected);
  });

  it('a second press starts nothing', async () => {
    const { create, events } = await start({});
    expect(await Promise.all([create({}), create({})])).toEqual([true, false]);
    expect(events).toEqual(['made']);
  });
});

describe('After a report', () => {
  it.each<[string, ReportOutcome, string[]]>([
    ['a refusal is told', new Refusal('No'), ['No']],
    ['a preview opens', { preview: 'address' }, ['address']],
    [
      'missing photos lead to their upload',
      { missingPhotos: [['Zone : <b>', 'File name : 1.jpg']] },
      ['Zone : &lt;b><br/>File name : 1.jpg', 'ImageSyncStatusPage'],
    ],
  ])('%s', async (_what, outcome, expected) => {
    const { create, events } = await start({ outcome });
    expect(await create({ preview: true })).toBe(false);
    expect(events).toEqual(['made', ...expected]);
  });

  it.each<[string, ReportOutcome, number]>([
    ['it is sent', 'success', 1],
    ['what is recorded of one that has failed halfway is sent', new Refusal('No'), 1],
    ['no synchronisation keeps users from uploading missing photos', { missingPhotos: [] }, 0],
  ])('%s', async (_what, outcome, times) => {
    const { create, send } = await start({ outcome });
    await create({});
    expect(send).toHaveBeenCalledTimes(times);
  });
});
