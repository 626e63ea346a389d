import MD5 from 'crypto-js/md5';
import { LISTS, foundIn, placeOf } from '../documents/belonging';
import type { StoreDocument } from '../documents/document-copy';
import { Fields, mergeRecords } from '../documents/merge-records';
import { Conflict, StoreEngine } from '../documents/store-engine';
import type { NextRevision, Written } from '../documents/writes';
import { Leaf, Revision, RevisionGraph, byNumber, pathOf } from './revision-graph';

/** What the store adds to a document's own fields. */
const OWN_FIELDS = ['_id', '_rev', '_revisions'];

type Change = PouchDB.Core.ChangesResponseChange<StoreDocument>;

/**
 * Settles what people have done to documents apart. Each device comes to the same result, down to the names of the
 * revisions; one that lacks a revision needed for it leaves the matter to the others.
 */
export class SettlingStore extends StoreEngine {
  /** Documents with several newest revisions. */
  private readonly disputed = new Set<string>();
  /** Documents that have changed since places were last restored. */
  private readonly changedSince = new Set<string>();
  /** Documents that somebody has deleted while others were working on them. */
  private readonly survivors = new Set<string>();

  /** A deletion ends all branches of the document, and notes what it leaves behind. */
  override async write(revisions: readonly NextRevision[]): Promise<readonly (Written | Conflict)[]> {
    await this.catchUp();
    const deletions = revisions.filter(isDeletion);
    const deleted = new Set(deletions.map(({ _id }) => _id));
    const leftBehind = (id: string) => {
      const remaining = foundIn(id, this.documents).filter(({ _id }) => !deleted.has(_id));
      return Object.fromEntries(remaining.map(({ _id, _rev }) => [_id, _rev]));
    };
    const results = await super.write(
      revisions.map((revision) =>
        isDeletion(revision) ? { ...revision, left_behind: leftBehind(revision._id) } : revision,
      ),
    );
    for (const result of results) {
      if (typeof result === 'object' && deleted.has(result.id)) await this.endBranches(result.id);
    }
    return results;
  }

  protected override takeChange(change: Change): void {
    super.takeChange(change);
    this.noteChange(change);
  }

  protected noteChange({ id, changes }: PouchDB.Core.ChangesResponseChange<object>): void {
    this.changedSince.add(id);
    if (changes.length > 1) this.disputed.add(id);
  }

  /** Makes one of the revisions that were written apart. */
  protected async mergeBranches(): Promise<void> {
    await this.catchUp();
    while (this.disputed.size) {
      await takeEach(this.disputed, (id) => this.mergeBranchesOf(id));
      await this.catchUp();
    }
  }

  /** Has people find everything on which somebody has worked, also where others have deleted its place meanwhile. */
  protected async restorePlaces(): Promise<void> {
    await this.mergeBranches();
    while (this.changedSince.size) {
      await takeEach(this.changedSince, async (id) => {
        const document = this.documents.get(id);
        for (const found of document ? [document] : foundIn(id, this.documents)) await this.restorePlacesOf(found);
      });
      await this.mergeBranches();
    }
    await takeEach(this.survivors, (id) => this.dropDeleted(id));
  }

  /** Stores revisions under the names that they have everywhere. */
  protected async store(revisions: readonly Revision[]): Promise<void> {
    if (revisions.length === 0) return;
    const failures = await this.use((database) => database.bulkDocs([...revisions], { new_edits: false }));
    if (failures.length) throw new Error(`The store refuses ${failures.length} documents.`);
  }

  private async endBranches(id: string): Promise<void> {
    const branches = (await this.leavesOf(id)).filter(isLive);
    await this.store(branches.map((branch) => successorOf(branch, { _deleted: true, left_behind: {} })));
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
    await this.store([successor, successorOf(second, { _deleted: true, merged_into: successor._rev })]);
  }

  /** A document outlives its deletion when others have worked on it of which the deletion knows nothing. */
  private async outlive(graph: RevisionGraph, revision: Leaf, deletions: readonly Leaf[]): Promise<void> {
    if (deletions.length === 0) return;
    const known = deletions.map(({ _rev }) => _rev);
    if (!graph.isContained(revision._rev, known)) this.survivors.add(revision._id);
    else await this.store([successorOf(revision, { _deleted: true, left_behind: {} })]);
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

  private async restorePlacesOf(document: StoreDocument): Promise<void> {
    const passed = new Set<string>();
    let found: StoreDocument | undefined = document;
    while (found && !passed.has(found._id)) {
      passed.add(found._id);
      const place = placeOf(found);
      if (!place) return;
      const container = this.documents.get(place.id) ?? (await this.revive(place.id, document));
      if (container && place.list && this.survivors.has(found._id)) {
        const { _id } = found;
        await this.changeList(container._id, place.list, (entries) => [...entries.filter((id) => id !== _id), _id]);
      }
      found = container;
    }
  }

  /** Brings back a document that somebody has deleted without knowing of the one that is found in it. */
  private async revive(id: string, found: StoreDocument): Promise<StoreDocument | undefined> {
    const deletions = (await this.leavesOf(id)).filter(endsDocument);
    const [deletion] = deletions;
    if (!deletion || deletions.some((leaf) => hasKnown(leaf, found))) return undefined;
    const content = await this.lastContentOf(deletion);
    if (!content) return undefined;
    await this.store([successorOf(deletion, content)]);
    await this.catchUp();
    this.survivors.add(id);
    return this.documents.get(id);
  }

  /** Takes out of its lists what others have deleted. */
  private async dropDeleted(id: string): Promise<void> {
    for (const list of LISTS) {
      const deleted: unknown[] = [];
      for (const entry of entriesOf(this.documents.get(id), list)) {
        if (!this.documents.get(entry) && (await this.leavesOf(entry)).length) deleted.push(entry);
      }
      if (deleted.length)
        await this.changeList(id, list, (entries) => entries.filter((entry) => !deleted.includes(entry)));
    }
  }

  /** As a revision that every device makes the same. */
  private async changeList(id: string, list: string, change: (entries: readonly string[]) => string[]): Promise<void> {
    const document = (await this.leavesOf(id)).find(isLive);
    const entries = entriesOf(document, list);
    const changed = change(entries);
    if (!document || changed.length === entries.length) return;
    await this.store([successorOf(document, { ...document, [list]: changed })]);
    await this.catchUp();
  }

  private async lastContentOf(deletion: Leaf): Promise<StoreDocument | undefined> {
    for (const rev of pathOf(deletion)) {
      const revision = (await this.get(deletion._id, { rev })) as Leaf | undefined;
      if (revision && !revision._deleted) return revision;
    }
    return undefined;
  }

  /** The document's newest revisions, the one that counts first. */
  private async leavesOf(id: string): Promise<Leaf[]> {
    const options = { open_revs: 'all', revs: true } as PouchDB.Core.GetOptions;
    const leaves = ((await this.get(id, options)) ?? []) as unknown as { readonly ok: Leaf }[];
    return leaves.map(({ ok }) => ok).sort((a, b) => byNumber(a._rev, b._rev));
  }
}

/** Takes each entry out once its job is done; what fails is done again the next time. */
async function takeEach(ids: Set<string>, job: (id: string) => Promise<void>): Promise<void> {
  for (const id of ids) {
    ids.delete(id);
    await job(id).catch((error: unknown) => {
      ids.add(id);
      throw error;
    });
  }
}

/** Every device gives a successor with the same content the same name. */
function successorOf({ _id, _revisions: { start, ids } }: Leaf, content: Fields): Leaf {
  const fields = Object.fromEntries(Object.entries(content).filter(([name]) => !OWN_FIELDS.includes(name)));
  const hash = MD5(JSON.stringify([ids[0], fields], inOrder)).toString();
  const number = start + 1;
  return {
    ...fields,
    _id,
    _rev: `${number}-${hash}`,
    _revisions: { start: number, ids: [hash, ...ids] },
  } as unknown as Leaf;
}

/** Fields in the order of their names: the server may have changed it. */
function inOrder(_: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1)));
}

function isLive({ _deleted }: Leaf): boolean {
  return !_deleted;
}

/** Whether it is a deletion, and not just the end of a merged branch. */
function endsDocument({ _deleted, merged_into }: Leaf): boolean {
  return Boolean(_deleted) && !merged_into;
}

function isDeletion(revision: NextRevision): revision is Extract<NextRevision, { _deleted: true }> {
  return '_deleted' in revision;
}

/** By their time stamps; what lacks the times of single changes is compared by that. */
function isLater({ _rev: one, mdt: a = '' }: StoreDocument, { _rev: other, mdt: b = '' }: StoreDocument): boolean {
  return a === b ? byNumber(one, other) < 0 : a > b;
}

/** Whether the device on which a document was deleted knew the other one as it is now. */
function hasKnown({ left_behind }: Leaf, { _id, _rev }: StoreDocument): boolean {
  if (!left_behind) return true;
  const known = Object.hasOwn(left_behind, _id) ? left_behind[_id] : undefined;
  return known !== undefined && (known === _rev || parseInt(known) > parseInt(_rev));
}

function entriesOf(document: StoreDocument | undefined, list: string): readonly string[] {
  const entries = document?.[list];
  return Array.isArray(entries) ? entries : [];
}
