import { md5 } from '../formats/md5';
import type { StoreDocument } from './document-copy';
import { Fields, mergeRecords } from './merge-records';
import { StoreEngine } from './store-engine';
import { shared } from './turns';
import { Leaf, Revision, RevisionGraph, byNumber, pathOf } from './revision-graph';

/** What the store adds to a document's own fields. */
const OWN_FIELDS = ['_id', '_rev', '_revisions'];

/** So many revisions of a document are kept, and up to twice as many: others may still go out from them. */
const KEPT_REVISIONS = 20;

/** For so many runs is a merge left to others. */
const PATIENCE = 5;

/** What PouchDB offers besides, and its types don't tell. */
interface Compacting {
  compactDocument(id: string, keptRevisions: number): Promise<void>;
}

/**
 * Makes one of what devices have made of a document apart. Each device comes to the same result, down to the revision's
 * name; one that lacks a revision needed for it leaves the matter to the others, as long as they may have it. When several
 * have merged the same apart, it may be that none has all of them.
 */
export class MergingStore extends StoreEngine {
  /** Documents of which there are many revisions. */
  private readonly grown = new Set<string>();
  /** Documents of which the server refuses branches: nobody else can merge this device's own. */
  private readonly onlyHere = new Set<string>();
  /** Documents that others have to merge, each with the runs since then. */
  private readonly leftToOthers = new Map<string, number>();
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
    if (this.disputed.size === 0 && this.leftToOthers.size === 0)
      await this.kept.write(this.documents, Number(this.sequence));
  });

  /**
   * For documents of which the server has everything, and this device everything from there: until then it may be the only
   * one that knows what others have gone out from.
   */
  protected async forgetOldRevisions(isLevel: (document: StoreDocument) => boolean): Promise<void> {
    const compact = (id: string) => (database: unknown) => (database as Compacting).compactDocument(id, KEPT_REVISIONS);
    for (const { _id } of this.documents.read(this.grown).filter(isLevel)) {
      await this.use(compact(_id));
      this.grown.delete(_id);
    }
  }

  /** Stores revisions under the names that they have everywhere. */
  protected store(revisions: readonly Revision[]): Promise<void> {
    return this.writing.run(() => this.storeNow(revisions));
  }

  /** For whoever has the turn to write. */
  protected async storeNow(revisions: readonly Revision[]): Promise<void> {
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

  /**
   * Ends what a revision of the server has replaced though its history doesn't show that here: the user may not read it, so
   * that there is nothing to store, or it is so long that the server has forgotten how it began.
   */
  protected async endsBefore(revision: Revision): Promise<Leaf[]> {
    const successors = pathOf(revision);
    const isLater = (than: string) => (rev: string) => parseInt(rev) > parseInt(than);
    const replaced = (await this.leavesOf(revision._id)).filter(isLive).filter(({ _rev }) => {
      return successors.includes(_rev) || successors.every(isLater(_rev));
    });
    return replaced.map((leaf) => endOf(leaf, { merged_into: successors.filter(isLater(leaf._rev)).at(-1) }));
  }

  /** Has what this device makes of a document follow a revision of the server, whatever it has gone out from. */
  protected async continueFrom(server: Leaf): Promise<void> {
    this.onlyHere.add(server._id);
    this.disputed.add(server._id);
    await this.mergeBranches();
    await this.writing.run(() => this.appendTo(server));
    await this.catchUp();
  }

  /** For whoever has the turn to write. */
  private async appendTo(server: Leaf): Promise<void> {
    const leaves = await this.leavesOf(server._id);
    const results = leaves.some(isLive) ? leaves.filter(isLive) : leaves.filter(endsDocument);
    const [result] = results;
    if (!result || results.some((leaf) => pathOf(leaf).includes(server._rev))) return;
    const { _rev } = successorOf(server, result);
    // Another window may have had the same successor, and merged it since: nothing can be stored there any more.
    const ended = leaves.find((leaf) => pathOf(leaf).includes(_rev));
    const successor = successorOf(ended ?? server, result);
    await this.storeNow(isLive(result) ? [successor, endOf(result, { merged_into: successor._rev })] : [successor]);
  }

  /** After each run: what others haven't merged by then is looked at again. */
  protected lookAgain(): void {
    for (const [id, runs] of this.leftToOthers) {
      this.leftToOthers.set(id, runs + 1);
      this.disputed.add(id);
    }
  }

  private async mergeBranchesOf(id: string): Promise<void> {
    const leaves = await this.leavesOf(id);
    const graph = new RevisionGraph(leaves);
    const [first, second] = leaves.filter(isLive);
    if (!second) this.leftToOthers.delete(id);
    if (first && second) await this.mergeInto(graph, first, second);
    else if (first) await this.outlive(graph, first, leaves.filter(endsDocument));
  }

  private async mergeInto(graph: RevisionGraph, first: Leaf, second: Leaf): Promise<void> {
    // Devices that know more or less of the past may have merged the same differently: then one of the two counts.
    if (graph.isContained(first._rev, [second._rev]) && graph.isContained(second._rev, [first._rev])) {
      return this.store([endOf(second, { merged_into: first._rev })]);
    }
    const merged = await this.merge(graph, first, second);
    if (!merged) {
      this.leftToOthers.set(first._id, this.leftToOthers.get(first._id) ?? 0);
      return;
    }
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

  /** Nothing when the device lacks a revision from which both have gone out, and others still have it. */
  private async merge(graph: RevisionGraph, one: StoreDocument, other: StoreDocument): Promise<Fields | undefined> {
    const common: StoreDocument[] = [];
    const isOverdue = this.onlyHere.has(one._id) || (this.leftToOthers.get(one._id) ?? 0) >= PATIENCE;
    const othersHave = (rev: string) =>
      !isOverdue && [one, other].some(({ _rev }) => parseInt(_rev) - parseInt(rev) <= KEPT_REVISIONS);
    for (const rev of graph.lastCommon(one._rev, other._rev)) {
      const revision = await this.get(one._id, { rev });
      if (!revision && othersHave(rev)) return undefined;
      // Whoever has gone on from a deletion has gone out from what there was before it.
      const content = revision && (await this.lastContentOf(one._id, graph.ancestors(rev)));
      if (content) common.push(content);
    }
    const [first, ...others] = common;
    let base: Fields = first ?? (await this.listsBefore(one, other));
    for (const next of others) {
      const merged = await this.merge(graph, { ...base, _id: one._id, _rev: first?._rev } as StoreDocument, next);
      if (!merged) return undefined;
      base = merged;
    }
    return isLater(one, other) ? mergeRecords(base, one, other) : mergeRecords(base, other, one);
  }

  /** Of the revisions, newest first, the first one that this device has and that isn't a deletion. */
  protected async lastContentOf(id: string, revisions: Iterable<string>): Promise<StoreDocument | undefined> {
    for (const rev of revisions) {
      const revision = await this.get(id, { rev });
      if (revision && isLive(revision)) return revision;
    }
    return undefined;
  }

  /**
   * The lists with which this device's work on a document began, if others have gone on for so long that the server has
   * forgotten the common revision's name: they tell what has been removed since. Single fields have their times.
   */
  private async listsBefore(...branches: readonly StoreDocument[]): Promise<Fields> {
    const [own, theirs] = [...branches].sort((a, b) => parseInt(a._rev) - parseInt(b._rev)) as [Leaf, Leaf];
    const forgotten = theirs._revisions ? theirs._revisions.start - theirs._revisions.ids.length : 0;
    if (!forgotten || own.cdt !== theirs.cdt) return {};
    let first: StoreDocument = own;
    for (const rev of pathOf(own)) {
      const revision = await this.get(own._id, { rev });
      if (!revision) break;
      first = revision;
    }
    if (parseInt(first._rev) > forgotten) return {};
    return Object.fromEntries(Object.entries(first).filter(([, value]) => Array.isArray(value)));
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
  const hash = md5(JSON.stringify([ids[0], fields], inOrder));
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

export function isLive({ _deleted }: StoreDocument): boolean {
  return !_deleted;
}

/** Whether it is a deletion, and not just the end of a merged branch. */
export function endsDocument({ _deleted, merged_into }: Leaf): boolean {
  return Boolean(_deleted) && !merged_into;
}

/** By their time stamps: it counts for what lacks the times of single changes. */
function isLater(one: StoreDocument, other: StoreDocument): boolean {
  const [a, b] = [one, other].map(({ mdt, cdt }) => mdt || cdt || '') as [string, string];
  return a === b ? byNumber(one._rev, other._rev) < 0 : a > b;
}
