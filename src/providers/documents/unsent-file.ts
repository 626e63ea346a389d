import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { DeviceFiles } from '../device/device-files';
import { AppManagerProvider } from '../screen/app-manager';
import type { Revisions } from '../store/gateway';
import type { OpenStore, Store } from '../store/open-store';
import type { Revision } from '../store/revision-graph';
import { Queue } from '../store/turns';

const NAME = 'unsent-work.jsonl';
/** Lies in every store that holds all that is in the file. */
const SEAL = { _id: '_local/unsent-file', type: 'seal' };
/** So many saves are taken back at a time: phones on which this happens are short of everything. */
const BATCH = 50;
const TITLE = 'Your latest work is back';
const MESSAGE =
  'This phone has cleared what the application had stored. What you had recorded and not yet sent is here again; everything else comes with the next synchronisation.';

/**
 * What the server has yet to take, a second time: phones that run out of space may clear the store, but never the
 * application's own folder. Each save adds a line. In a browser there is no such place, and nothing happens.
 */
@Injectable({ providedIn: 'root' })
export class UnsentFile {
  private readonly appManager = inject(AppManagerProvider);
  private readonly isPhone = Capacitor.isNativePlatform();
  private readonly turns = new Queue();
  private readonly inFile = new Set<string>();
  /** Lines that are yet to be written: those before may have been refused for want of space. */
  private waiting = '';
  private hasTakenBack = false;
  /** How many saves there have been. */
  saves = 0;

  /** Has a store that has lost everything take back what is in the file before anybody uses it. */
  guard(openStore: OpenStore): OpenStore {
    if (!this.isPhone) return openStore;
    return async (onEnd) => {
      const store = await openStore(onEnd);
      await this.takeBack(store).catch(() => undefined);
      return store;
    };
  }

  /** Adds these revisions; `read` gets them from the store. Completes in any case. */
  async add(revisions: Revisions, read: (revisions: Revisions) => Promise<readonly Revision[]>): Promise<void> {
    if (!this.isPhone) return;
    this.saves++;
    await this.inTurn(async (files) => {
      const lacking = Object.entries(revisions).map(
        ([id, revs]) => [id, revs.filter((rev) => !this.inFile.has(`${id} ${rev}`))] as const,
      );
      if (lacking.length === 0) return;
      const added = await read(Object.fromEntries(lacking));
      for (const { _id, _rev } of added) this.inFile.add(`${_id} ${_rev}`);
      this.waiting += `\n${inAscii(JSON.stringify(added))}`;
      await files.appendText(files.root + NAME, this.waiting);
      this.waiting = '';
    });
  }

  /** The server has everything up to that number of saves. */
  empty(saves: number): void {
    if (!this.isPhone) return;
    void this.inTurn(async (files) => {
      if (saves !== this.saves || !this.hasTakenBack) return;
      this.inFile.clear();
      this.waiting = '';
      await files.remove(files.root + NAME);
    });
  }

  /** What fails is done again at the next start: until then the file stays. */
  private async takeBack(store: Store): Promise<void> {
    this.hasTakenBack = (await store.get(SEAL._id)) !== undefined;
    if (this.hasTakenBack) return;
    const files = await DeviceFiles.open();
    const file = files.root + NAME;
    const lines = (await files.find(file)) ? (await files.readLongText(file)).split('\n').filter(Boolean) : [];
    for (let start = 0; start < lines.length; start += BATCH) {
      await store.takeBack(lines.slice(start, start + BATCH).flatMap(revisionsIn));
    }
    await store.put(SEAL);
    this.hasTakenBack = true;
    if (lines.length) void this.appManager.showAlert(TITLE, MESSAGE);
  }

  private inTurn(job: (files: DeviceFiles) => Promise<void>): Promise<void> {
    return this.turns.run(async () => job(await DeviceFiles.open())).catch(() => undefined);
  }
}

/** A line that was cut off half-way holds nothing. */
function revisionsIn(line: string): Revision[] {
  try {
    return JSON.parse(line) as Revision[];
  } catch {
    return [];
  }
}

/** Of other characters, an interrupted write could leave a part, and phones read no text that holds one. */
function inAscii(json: string): string {
  return json.replace(/[^\0-\x7f]/g, (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`);
}
