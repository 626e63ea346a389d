import MD5 from 'crypto-js/md5';
import type { StoreDocument } from '../documents/document-copy';
import { Fields, mergeRecords } from '../documents/merge-records';
import { StoreEngine } from '../documents/store-engine';
import { shared } from '../documents/turns';
import { Leaf, Revision, RevisionGraph, byNumber } from './revision-graph';

/** What the store adds to a document's own fields. */
const OWN_FIELDS = ['_id', '_rev', '_revisions'];

/** So many revisions of a document are kept, and up to twice as many: others may still go out from them. */
const KEPT_REVISIONS = 20;

/** What PouchDB offers besides, and its types don't tell. */
interface Compacting {
  compactDocument(id: string, keptRevisions: number): Promise<void>;
}

/**
 * Makes one of what devices have made of a document apart. Each device comes to the same result, down to the revision's
 * name; one that lacks a revision needed for it leaves the matter to the others.
 */
export class MergingStore extends StoreEngine {
  /** Documents of which there are many revisions. */
  private readonly grown = new Set<string>();
  /** Documents that somebody has deleted while others were working on them. */
  protected readonly survivors = new Set<string>();

  protected override takeChange(change: PouchDB.Core.ChangesResponseChange<StoreDocument>): void {
    super.takeChange(change);
    this.noteChange(change);
  }

  protected noteChange({ id, changes }: PouchDB.Core.ChangesResponseChange<object>): void {
    if (changes.length > 1) this.disputed.add(id);
    if (changes.some(({ rev }) => parseInt(rev) % KEPT_REVISIONS === 0)) this.grown.add(id);
  }

  protected readonly mergeBranches = shared(async () => {
    await this.catchUp();
    while (this.disputed.size) {
      await takeEach(this.disputed, (id) => this.mergeBranchesOf(id));
      await this.catchUp();
    }
  });

  /** Has the next start read the documents faster. Whoever has just read them all calls it, and waits for nothing. */
  readonly keepCopy = shared(async () => {
    await this.mergeBranches();
    // A start from the kept documents learns of later disputes alone.
    if (this.disputed.size === 0) await this.kept.write(this.documents, Number(this.sequence));
  });

  /** For when the server has everything: until then, this device may be the only one that knows them. */
  protected async forgetOldRevisions(): Promise<void> {
    const compact = (id: string) => (database: unknown) => (database as Compacting).compactDocument(id, KEPT_REVISIONS);
    await takeEach(this.grown, (id) => this.use(compact(id)));
  }

  /** Stores revisions under the names that they have everywhere. */
  protected async store(revisions: readonly Revision[]): Promise<void> {
    if (revisions.length === 0) return;
    const failures = await this.use((database) => database.bulkDocs([...revisions], { new_edits: false }));
    if (failures.length) throw new Error(`The store refuses ${failures.length} documents.`);
  }

  /** The document's newest revisions, the one that counts first. */
  protected async leavesOf(id: string): Promise<Leaf[]> {
    const options = { open_revs: 'all', revs: true } as PouchDB.Core.GetOptions;
    const leaves = ((await this.get(id, options)) ?? []) as unknown as { readonly ok: Leaf }[];
    return leaves.map(({ ok }) => ok).sort((a, b) => byNumber(a._rev, b._rev));
  }

  private async mergeBranchesOf(id: string): Promise<void> {
    const leaves = await this.leavesOf(id);
    const graph = new RevisionGraph(leaves);
    const [first, second] = leaves.filter(isLive);
    if (first && second) await this.mergeInto(graph, first, second);
    else if (first) await this.outlive(graph, first, leaves.filter(endsDocument));
  }

  private async mergeInto(graph: RevisionGraph, first: Leaf, second: Leaf): Promise<void> {
    const merged = await this.merge(graph, first, second);
    if (!merged) return;
    const successor = successorOf(first, merged);
    await this.store([successor, endOf(second, { merged_into: successor._rev })]);
  }

  /** A document outlives its deletion when others have worked on it of which the deletion knows nothing. */
  private async outlive(graph: RevisionGraph, revision: Leaf, deletions: readonly Leaf[]): Promise<void> {
    if (deletions.length === 0) return;
    const known = deletions.map(({ _rev }) => _rev);
    if (graph.isContained(revision._rev, known)) await this.store([endOf(revision, { left_behind: {} })]);
    else this.survivors.add(revision._id);
  }

  /** Nothing when the device lacks a revision from which both have gone out. */
  private async merge(graph: RevisionGraph, one: StoreDocument, other: StoreDocument): Promise<Fields | undefined> {
    const common: StoreDocument[] = [];
    for (const rev of graph.lastCommon(one._rev, other._rev)) {
      const revision = await this.get(one._id, { rev });
      if (!revision) return undefined;
      common.push(revision);
    }
    const [first, ...others] = common;
    let base: Fields = first ?? {};
    for (const next of others) {
      const merged = await this.merge(graph, { ...base, _id: one._id, _rev: first?._rev } as StoreDocument, next);
      if (!merged) return undefined;
      base = merged;
    }
    return isLater(one, other) ? mergeRecords(base, one, other) : mergeRecords(base, other, one);
  }
}

/** Takes each entry out once its job is done; what fails is done again the next time. */
export async function takeEach(ids: Set<string>, job: (id: string) => Promise<void>): Promise<void> {
  for (const id of ids) {
    ids.delete(id);
    await job(id).catch((error: unknown) => {
      ids.add(id);
      throw error;
    });
  }
}

/** Every device gives a successor with the same content the same name. */
export function successorOf({ _id, _revisions: { start, ids } }: Leaf, content: Fields): Leaf {
  const fields = Object.fromEntries(Object.entries(content).filter(([name]) => !OWN_FIELDS.includes(name)));
  const hash = MD5(JSON.stringify([ids[0], fields], inOrder)).toString();
  const _revisions = { start: start + 1, ids: [hash, ...ids] };
  return { ...fields, _id, _rev: `${start + 1}-${hash}`, _revisions } as unknown as Leaf;
}

/** Ends a branch of a document. */
function endOf(leaf: Leaf, reason: Pick<Leaf, 'merged_into'> | Pick<Leaf, 'left_behind'>): Leaf {
  return successorOf(leaf, { _deleted: true, channels: leaf.channels, ...reason });
}

/** Fields in the order of their names: the server may have changed it. */
function inOrder(_: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

export function isLive({ _deleted }: Leaf): boolean {
  return !_deleted;
}

/** Whether it is a deletion, and not just the end of a merged branch. */
export function endsDocument({ _deleted, merged_into }: Leaf): boolean {
  return Boolean(_deleted) && !merged_into;
}

/** By their time stamps: it counts for what lacks the times of single changes. */
function isLater({ _rev: one, mdt: a = '' }: StoreDocument, { _rev: other, mdt: b = '' }: StoreDocument): boolean {
  return a === b ? byNumber(one, other) < 0 : a > b;
}
