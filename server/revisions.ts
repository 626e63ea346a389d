/** A revision of a document as it travels to and from a device. */
export interface Revision {
  _id: string;
  _rev: string;
  _deleted?: boolean;
  /** The hashes of the revision and of its ancestors, newest first; `start` is the revision's number. */
  _revisions: { start: number; ids: string[] };
  type?: string;
  channels?: string;
  [field: string]: unknown;
}

export function isRevision(value: unknown): value is Revision {
  if (typeof value !== 'object' || value === null) return false;
  const { _id, _rev, _revisions } = value as Partial<Revision>;
  return (
    typeof _id === 'string' &&
    /^([^_]|_design\/)/.test(_id) &&
    Array.isArray(_revisions?.ids) &&
    _rev === `${_revisions.start}-${_revisions.ids[0]}`
  );
}

/** A revision that no other one follows. A document has several of them while devices disagree. */
export interface Leaf {
  revision: Revision;
  /** Who may read it; a deletion keeps the channel of the last live revision. */
  channel?: string | undefined;
}

export function descendsFrom({ _revisions: { start, ids } }: Revision, rev: string): boolean {
  const [number, hash] = rev.split('-');
  return ids[start - Number(number)] === hash;
}

/** The same winner as on every device: live before deleted, then the longest history, then the highest hash. */
function byPrecedence({ revision: a }: Leaf, { revision: b }: Leaf): number {
  return (
    Number(a._deleted ?? false) - Number(b._deleted ?? false) ||
    b._revisions.start - a._revisions.start ||
    (a._rev < b._rev ? 1 : -1)
  );
}

/** Adds a revision to a document's leaves, the winner first. A revision that is known changes nothing. */
export function mergeRevision(leaves: readonly Leaf[], revision: Revision): readonly Leaf[] {
  if (leaves.some((leaf) => descendsFrom(leaf.revision, revision._rev))) return leaves;
  const replaced = leaves.find((leaf) => descendsFrom(revision, leaf.revision._rev));
  const channel = revision._deleted ? replaced?.channel : revision.channels;
  return [...leaves.filter((leaf) => leaf !== replaced), { revision, channel }].sort(byPrecedence);
}
