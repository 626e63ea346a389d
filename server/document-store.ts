import { createHash } from 'node:crypto';
import type { Table } from './database.ts';
import type { Content } from './document.ts';
import { isBranch, isKnown, type Leaf, mergeRevision, type Revision } from './revisions.ts';

export interface StoredDocument {
  id: string;
  /** Position of the document's last change among all changes. */
  seq: number;
  /** Never empty, the winner first. */
  leaves: readonly Leaf[];
}

/** The server's documents: a table on disk keeps them, a copy in memory answers the reads. */
export class DocumentStore {
  /** In the order of their last change. */
  private readonly documents = new Map<string, StoredDocument>();
  private lastWrite: Promise<unknown> = Promise.resolve();

  /** Position of the newest change. */
  lastSeq = 0;

  private constructor(
    private readonly table: Table<StoredDocument>,
    private readonly keepsBranches: boolean,
  ) {}

  static async open(table: Table<StoredDocument>, keepsBranches: boolean): Promise<DocumentStore> {
    const store = new DocumentStore(table, keepsBranches);
    const documents = await table.values().all();
    store.remember(documents.sort((a, b) => a.seq - b.seq));
    return store;
  }

  get size(): number {
    return this.documents.size;
  }

  get(id: string): StoredDocument | undefined {
    return this.documents.get(id);
  }

  /** The winning revision of a document, unless it is deleted. */
  read(id: string): Revision | undefined {
    const winner = this.documents.get(id)?.leaves[0]?.revision;
    return winner?._deleted ? undefined : winner;
  }

  /** Every document, deleted ones included, in the order of their last change. */
  all(): Iterable<StoredDocument> {
    return this.documents.values();
  }

  /** The winning revisions of the live documents of one type. */
  ofType(type: string): Revision[] {
    return [...this.documents.values()].flatMap(({ leaves: [winner] }) =>
      winner?.revision.type === type && !winner.revision._deleted ? [winner.revision] : [],
    );
  }

  /**
   * Stores revisions as devices made them. Completes when they are safe on disk, with those that it refuses; reads see them
   * from then on.
   */
  merge(revisions: readonly Revision[], isFromStaff: boolean): Promise<Revision[]> {
    return this.inTurn(() => revisions, isFromStaff);
  }

  /** Stores each content as the next revision of its document. */
  async save(contents: readonly Content[]): Promise<void> {
    await this.change(() => contents);
  }

  /** The same with what `compose` makes of the documents as they stand when its turn comes. */
  async change(compose: () => readonly Content[]): Promise<void> {
    await this.inTurn(() => compose().map((content) => this.nextRevision(content)));
  }

  /** Writes follow one another, so that each merges with what the one before it has left. */
  private inTurn(revisions: () => readonly Revision[], isFromStaff = true): Promise<Revision[]> {
    const write = this.lastWrite.catch(() => undefined).then(() => this.write(revisions(), isFromStaff));
    this.lastWrite = write;
    return write;
  }

  private async write(revisions: readonly Revision[], isFromStaff: boolean): Promise<Revision[]> {
    const changed = new Map<string, StoredDocument>();
    const refused: Revision[] = [];
    let seq = this.lastSeq;
    for (const revision of revisions) {
      const id = revision._id;
      const leaves = (changed.get(id) ?? this.documents.get(id))?.leaves ?? [];
      if (isKnown(leaves, revision._rev)) continue;
      if (!this.keepsBranches && isBranch(leaves, revision)) refused.push(revision);
      else changed.set(id, { id, seq: ++seq, leaves: mergeRevision(leaves, revision, isFromStaff) });
    }
    const documents = [...changed.values()].sort((a, b) => a.seq - b.seq);
    await this.table.batch(documents.map((document) => ({ type: 'put', key: document.id, value: document })));
    this.remember(documents);
    return refused;
  }

  private remember(documents: readonly StoredDocument[]): void {
    for (const document of documents) {
      this.documents.delete(document.id);
      this.documents.set(document.id, document);
      this.lastSeq = document.seq;
    }
  }

  private nextRevision(content: Content): Revision {
    const { start, ids } = this.documents.get(content._id)?.leaves[0]?.revision._revisions ?? { start: 0, ids: [] };
    const hash = createHash('md5')
      .update(JSON.stringify([ids[0], content]))
      .digest('hex');
    return { ...content, _rev: `${start + 1}-${hash}`, _revisions: { start: start + 1, ids: [hash, ...ids] } };
  }
}
