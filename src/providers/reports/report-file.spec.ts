import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import { NativeApiProvider } from '../files/native-api';
import { AppManagerProvider } from '../screen/app-manager';
import { RemoteFiles } from '../pictures/remote-files';
import { Sync1Provider } from '../synchronisation/sync1';
import { reportFile } from './report-file';
import type { ListedReport } from './report-service';

const ADDRESS = expect.stringMatching(/filekey=reports\/a\.pdf$/);

const report = (type: string, remote_url = 'bucket/reports/a.pdf?signature') =>
  ({ docData: { type }, record: { display_name: '../Tern', filename: 'dock.pdf', remote_url } }) as ListedReport;
const inventory = report(Reports.REPORT_INVENTORY_TYPE);
const uploaded = report(Reports.DTA_REPORT_TYPE);

interface Situation {
  readonly isBrowser?: boolean;
  /** Of the phone. */
  readonly files?: readonly string[];
  readonly isSynchronising?: boolean;
}

/** Lists what is done with the device. */
function start({ isBrowser = false, files = [], isSynchronising = false }: Situation) {
  const calls: unknown[][] = [];
  const note =
    (name: string) =>
    async (...details: unknown[]) =>
      void calls.push([name, ...details]);
  const device = {
    isPlatformBrowser: () => isBrowser,
    main_directory_root: 'root/',
    checkFile: async (name: string, folder: string) => files.includes(folder + name),
    openDocuments: note('open'),
    openURL: note('browse'),
    saveToFileSystem: note('save'),
    downloadFile: note('download'),
    composeEmail: note('email'),
  };
  const appManager = {
    during: (work: () => Promise<unknown>) => work(),
    presentToast: (text: string) => void calls.push([text]),
    showToast: (text: string) => void calls.push([text]),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: NativeApiProvider, useValue: device },
      { provide: AppManagerProvider, useValue: appManager },
      { provide: Sync1Provider, useValue: { syncIsInProcess: isSynchronising } },
    ],
  });
  return { calls, files: TestBed.inject(RemoteFiles) };
}

describe('The file of a report', () => {
  const [FILE, DOCK] = ['Vantor_V2/Report/.._Tern.pdf', 'Vantor_V2/general_arrangements/dock.pdf'];
  const DONE = AppConstants.SuccessMessage.REPORT_DOWLOAD;
  const folderOf = (file: string) => file.slice(0, file.lastIndexOf('/') + 1);

  it.each<[string, Situation, 'open' | 'download' | 'email', ListedReport, unknown[][]]>([
    ['opens from the phone', { files: [FILE] }, 'open', inventory, [['open', FILE]]],
    ['opens from the server', {}, 'open', inventory, [['browse', ADDRESS]]],
    [
      'waits for a synchronisation',
      { isSynchronising: true },
      'open',
      inventory,
      [[AppConstants.ErrorMessage.SYNC_IN_PROCESS_MESSAGE]],
    ],
    ['is saved by a browser', { isBrowser: true }, 'download', inventory, [['save', ADDRESS, '.._Tern.pdf']]],
    ['is fetched once', { files: [FILE] }, 'download', inventory, [['open', FILE]]],
    [
      'is fetched each time when somebody has uploaded it',
      { files: [DOCK] },
      'download',
      uploaded,
      [['download', 'dock.pdf', ADDRESS, folderOf(DOCK)], [DONE], ['open', DOCK]],
    ],
    [
      'goes out by e-mail',
      {},
      'email',
      inventory,
      [
        ['download', '.._Tern.pdf', ADDRESS, folderOf(FILE)],
        ['email', `root/${FILE}`, '.._Tern.pdf'],
      ],
    ],
  ])('%s', async (_what, situation, action, wanted, expected) => {
    vi.useFakeTimers();
    const { calls, files } = start(situation);
    await files[action](reportFile(wanted));
    await vi.runAllTimersAsync();
    vi.useRealTimers();
    expect(calls).toEqual(expected);
  });

  it('is out of reach while another phone has yet to upload it', async () => {
    const missing = reportFile(report(Reports.DTA_REPORT_TYPE, ''));
    expect(await start({}).files.isWithinReach(missing)).toBe(false);
    TestBed.resetTestingModule();
    expect(await start({ files: [DOCK] }).files.isWithinReach(missing)).toBe(true);
  });
});
