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

/** The fields by which the protocol tells revisions apart. Devices' stores refuse any other that begins like these. */
const PROTOCOL_FIELDS = ['_id', '_rev', '_deleted', '_revisions'];

/** Whether devices can take it: a single document that they can't would end every run of everybody who works on the ship. */
export function isRevision(value: unknown): value is Revision {
  if (typeof value !== 'object' || value === null) return false;
  const { _id, _rev, _revisions, type, channels } = value as Partial<Revision>;
  return (
    typeof _id === 'string' &&
    /^([^_]|_design\/)/.test(_id) &&
    isHistory(_revisions) &&
    _rev === `${_revisions.start}-${_revisions.ids[0]}` &&
    [type, channels].every((text) => ['string', 'undefined'].includes(typeof text)) &&
    Object.keys(value).every((name) => !name.startsWith('_') || PROTOCOL_FIELDS.includes(name)) &&
    // A field of this name breaks whoever reads the value that holds it as a text.
    !JSON.stringify(value).includes('"toString":')
  );
}

function isHistory(value: unknown): value is Revision['_revisions'] {
  const { start, ids } = (value ?? {}) as Partial<Revision['_revisions']>;
  if (!Number.isSafeInteger(start) || !Array.isArray(ids) || ids.length === 0) return false;
  return Number(start) >= ids.length && ids.every((hash) => typeof hash === 'string');
}

/** A revision that no other one follows. A document has several of them while devices disagree. */
export interface Leaf {
  revision: Revision;
  /** Who may read it; a deletion keeps the channel of the last live revision, if the server knows that. */
  channel?: string | undefined;
  /** The channel that staff have last given it: others may write another one into it, and staff go on from that. */
  given?: string | undefined;
  /** Where it was before, if staff have moved it: whoever follows one of these channels hears of it. */
  left?: readonly string[];
  /** A ship's inspections or an inspection's ship, as staff have last named them: owners' rights follow from this. */
  links: readonly string[];
}

/** Gateways remember the names of a document's last revisions only. */
const KEPT_NAMES = 50;

function descendsFrom({ _revisions: { start, ids } }: Revision, rev: string): boolean {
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

export function isKnown(leaves: readonly Leaf[], rev: string): boolean {
  return leaves.some((leaf) => descendsFrom(leaf.revision, rev));
}

/** Whether a gateway that keeps one line of revisions refuses it, as those do that allow no conflicts. */
export function isBranch(leaves: readonly Leaf[], { _revisions: { start, ids }, _deleted }: Revision): boolean {
  const newest = leaves[0]?.revision;
  const ancestors = ids.map((hash, index) => `${start - index}-${hash}`).slice(1);
  const parent = ancestors.find((rev) => isKnown(leaves, rev));
  if (!newest || parent === newest._rev) return false;
  // The end of any line is taken.
  if (_deleted) return !leaves.some(({ revision }) => revision._rev === parent && !revision._deleted);
  return !newest._deleted || parent !== undefined;
}

/** Adds a revision that isn't known yet to a document's leaves, the winner first. */
export function mergeRevision(leaves: readonly Leaf[], revision: Revision, isFromStaff: boolean): readonly Leaf[] {
  const { start, ids } = revision._revisions;
  const replaced = leaves.find((leaf) => descendsFrom(revision, leaf.revision._rev));
  const channel = (revision._deleted && replaced?.channel) || revision.channels;
  const { left = [] } = replaced ?? {};
  const passed = isFromStaff && replaced?.channel ? [...left, replaced.channel] : left;
  const knownLinks = leaves.flatMap((leaf) => (leaf.channel === channel ? leaf.links : []));
  const isWrittenByOthers = leaves.some((other) => other.revision.channels === channel && other.given !== channel);
  const leaf: Leaf = {
    revision: { ...revision, _revisions: { start, ids: ids.slice(0, KEPT_NAMES) } },
    channel,
    given: isFromStaff && !isWrittenByOthers ? channel : replaced?.given,
    left: [...new Set(passed)].filter((other) => other !== channel),
    links: revision._deleted || !isFromStaff ? [...new Set(knownLinks)] : linksOf(revision),
  };
  return [...leaves.filter((other) => other !== replaced), leaf].sort(byPrecedence);
}

export function linksOf({ type, inspections, ship_id }: Revision): string[] {
  if (type === 'ship' && Array.isArray(inspections)) return inspections.map(String);
  return type === 'inspection' && ship_id ? [String(ship_id)] : [];
}
