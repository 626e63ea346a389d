import type { StoreDocument } from './document-copy';

/** A revision as it travels: the document's fields, and the history by which every side places it. */
export interface Revision {
  readonly _id: string;
  readonly _rev: string;
  readonly _deleted?: boolean;
  /** The hashes of the revision and its ancestors, newest first; `start` is the revision's number. */
  readonly _revisions: { readonly start: number; readonly ids: readonly string[] };
}

/** A revision without successor. */
export type Leaf = StoreDocument &
  Revision & {
    /** Ends a branch whose content has gone into this revision of another one. */
    readonly merged_into?: string;
    /** What the device on which the document was deleted knew of the documents found in it: their revisions by id. */
    readonly left_behind?: Readonly<Record<string, string>>;
  };

/** How the revisions of a document follow from each other; a merged one follows from several. */
export class RevisionGraph {
  private readonly parents = new Map<string, string[]>();
  /** Revisions that only bring others together. */
  private readonly merged = new Set<string>();

  constructor(leaves: readonly Leaf[]) {
    for (const path of leaves.map(pathOf)) path.forEach((revision, index) => this.add(revision, path[index + 1]));
    for (const { merged_into, ...leaf } of leaves) {
      const [, ended = ''] = pathOf(leaf);
      // What follows the ended revision anyway has content of its own.
      if (!merged_into || this.ancestors(merged_into).has(ended)) continue;
      this.add(merged_into, ended);
      this.merged.add(merged_into);
    }
  }

  /** The revision and everything that has gone into it. */
  ancestors(revision: string): ReadonlySet<string> {
    const found = new Set([revision]);
    for (const ancestor of found) for (const parent of this.parents.get(ancestor) ?? []) found.add(parent);
    return found;
  }

  /** What both have gone out from last: mostly one revision, none when they were created apart. */
  lastCommon(one: string, other: string): string[] {
    const ofOther = this.ancestors(other);
    const common = [...this.ancestors(one)].filter((revision) => ofOther.has(revision));
    const replaced = new Set<string>();
    return common.sort(byNumber).filter((revision) => {
      if (replaced.has(revision)) return false;
      for (const ancestor of this.ancestors(revision)) replaced.add(ancestor);
      return true;
    });
  }

  /** Whether the others together hold all the work that has gone into the revision. */
  isContained(revision: string, others: readonly string[]): boolean {
    const known = new Set(others.flatMap((other) => [...this.ancestors(other)]));
    return [...this.ancestors(revision)].every((ancestor) => known.has(ancestor) || this.merged.has(ancestor));
  }

  private add(revision: string, parent: string | undefined): void {
    const parents = this.parents.get(revision) ?? [];
    if (parent && !parents.includes(parent)) parents.push(parent);
    this.parents.set(revision, parents);
  }
}

/** The revision and its ancestors, newest first; of a long history, those that the server remembers. */
export function pathOf({ _revisions: { start, ids } }: Pick<Revision, '_revisions'>): string[] {
  return ids.map((hash, index) => `${start - index}-${hash}`);
}

/** The one with the longest history first, as every device sorts them. */
export function byNumber(a: string, b: string): number {
  return parseInt(b) - parseInt(a) || (a < b ? 1 : -1);
}
