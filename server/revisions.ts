import { createHash } from 'node:crypto';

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
  /** Who may read it; a deletion keeps the channel of the last live revision, if the server knows that. */
  channel?: string | undefined;
  /** A ship's inspections or an inspection's ship, as staff have last named them: owners' rights follow from this. */
  links: readonly string[];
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
export function mergeRevision(leaves: readonly Leaf[], revision: Revision, isFromStaff: boolean): readonly Leaf[] {
  if (leaves.some((leaf) => descendsFrom(leaf.revision, revision._rev))) return leaves;
  const replaced = leaves.find((leaf) => descendsFrom(revision, leaf.revision._rev));
  const knownLinks = new Set(leaves.flatMap(({ links }) => links));
  const leaf: Leaf = {
    revision,
    channel: (revision._deleted && replaced?.channel) || revision.channels,
    links: revision._deleted || !isFromStaff ? [...knownLinks] : linksOf(revision),
  };
  const hasMoved = replaced && !replaced.revision._deleted && replaced.channel !== leaf.channel;
  const others = leaves.filter((other) => other !== replaced);
  return [...others, leaf, ...(hasMoved ? [departure(replaced)] : [])].sort(byPrecedence);
}

function linksOf({ type, inspections, ship_id }: Revision): string[] {
  if (type === 'ship' && Array.isArray(inspections)) return inspections.map(String);
  return type === 'inspection' && ship_id ? [String(ship_id)] : [];
}

/**
 * Deletes a document for those who follow only the channel that it has left. It is a branch of its own, so that the live
 * one counts for everybody who sees both.
 */
function departure({ revision: { _id, _revisions }, channel }: Leaf): Leaf {
  const hash = createHash('md5').update(`moved ${_revisions.ids[0]}`).digest('hex');
  const start = _revisions.start + 1;
  const history = { start, ids: [hash, ..._revisions.ids] };
  return { revision: { _id, _rev: `${start}-${hash}`, _deleted: true, _revisions: history }, channel, links: [] };
}
