import { isDevMode, signal } from '@angular/core';
import { FOLDERS } from '../../models/app-constants/device';
import { DocumentCopy, type StoreDocument } from '../store/document-copy';
import type { Store, StoreConnection } from '../store/open-store';
import { shared } from '../store/turns';
import { readable } from './readable';

interface Copy {
  readonly documents: DocumentCopy;
  /** The store whose changes it holds, up to the position; absent until it has been filled. */
  store?: Store;
  position?: number;
}

/** So few documents are taken at a time that a phone's screen goes on moving. */
const PAGE = 250;

/** The in-memory copy of the store, and what keeps it in line with the store. */
export class LiveCopy {
  private current: Copy = { documents: new DocumentCopy(shown) };
  /** Rises whenever the copy holds something new. */
  readonly changes = signal(0);
  /** The application's other windows, which follow the same store. */
  private readonly otherWindows = new BroadcastChannel(FOLDERS.DB_NAME);

  constructor(private readonly connection: StoreConnection) {
    this.otherWindows.onmessage = () => void this.catchUp().catch(() => undefined);
  }

  get documents(): DocumentCopy {
    return this.current.documents;
  }

  /** Whether changes of the store reach the copy: since its first full read. */
  get isLive(): boolean {
    return this.current.position !== undefined;
  }

  /** Completes when the copy holds every change that the store has accepted until now. */
  readonly catchUp = shared(async () => {
    if (!this.isLive) return;
    const hasChanged = await this.connection.request(async (store) => {
      // A store that was opened anew counts its changes from the beginning.
      const copy = this.current.store === store ? this.current : { documents: new DocumentCopy(shown) };
      const hasChanged = await follow(store, copy);
      this.current = copy;
      return hasChanged;
    });
    if (!hasChanged) return;
    this.changes.update((count) => count + 1);
    this.otherWindows.postMessage('changed');
  });

  /** Completes when the copy holds everything, in ascending order of ids. */
  readonly readAll = shared(async () => {
    if (!this.isLive) await this.fill();
    await this.catchUp();
    this.documents.sort();
    void this.connection.request((store) => store.keepCopy()).catch(() => undefined);
  });

  private async fill(): Promise<void> {
    const copy: Copy = { documents: new DocumentCopy(shown) };
    await this.connection.request(async (store) => {
      await begin(store, copy);
      await follow(store, copy);
    });
    this.current = copy;
  }
}

/** Fills an empty copy with what the store begins with. */
async function begin(store: Store, copy: Copy): Promise<void> {
  const texts = Array.from({ length: await store.textCount() }, (_, number) => store.text(number));
  if (texts.length === 0) return;
  await Promise.all(texts.map(async (text) => copy.documents.takeText(await text)));
  Object.assign(copy, { store, position: 0 });
}

/** Tells whether there was anything new. */
async function follow(store: Store, copy: Copy): Promise<boolean> {
  const { ids, position } = await store.changes(copy.position);
  await take(store, ids, copy.documents);
  Object.assign(copy, { store, position });
  return ids.length > 0;
}

/** Asks for all pages at once and takes each as it comes, so that the screen can move in between. */
async function take(store: Store, ids: readonly string[], documents: DocumentCopy): Promise<void> {
  const pages = Array.from({ length: Math.ceil(ids.length / PAGE) }, (_, page) =>
    ids.slice(page * PAGE, (page + 1) * PAGE),
  );
  await Promise.all(
    pages.map(async (page) => {
      const found = await store.read(page);
      const byId = new Map(found.map((document) => [document._id, document]));
      for (const id of page) documents.handleChange({ id, doc: byId.get(id) });
    }),
  );
}

/** A stored document as readers get it. Whoever edits it by mistake finds out at once. */
function shown(document: StoreDocument): StoreDocument {
  const record = readable(document);
  if (isDevMode()) freeze(record);
  return record;
}

function freeze(value: unknown): void {
  if (typeof value !== 'object' || value === null) return;
  Object.freeze(value);
  Object.values(value).forEach(freeze);
}
