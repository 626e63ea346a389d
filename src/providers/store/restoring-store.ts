import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { listOf } from '../formats/lists';
import { LISTS, foundIn, placeOf, shipOf, withNamed } from './belonging';
import type { StoreDocument } from './document-copy';
import type { Conflict } from './store-engine';
import type { NextRevision, Written } from './writes';
import { MergingStore, endsDocument, isLive, successorOf, takeEach } from './merging-store';
import { Leaf, pathOf } from './revision-graph';

const { SHIP_CHANNEL } = channel_type;

/**
 * Has people find everything on which somebody has worked: when others have deleted the place of a document without
 * knowing of it, that comes back.
 */
export class RestoringStore extends MergingStore {
  /** Documents that have changed since places were last restored. */
  private readonly changedSince = new Set<string>();

  /**
   * A deletion notes what it leaves behind. Branches are merged first: nobody deletes work that he hasn't seen, and what
   * arrives meanwhile outlives the deletion.
   */
  override async write(revisions: readonly NextRevision[]): Promise<readonly (Written | Conflict)[]> {
    await this.mergeBranches();
    const deleted = new Set(revisions.filter((revision) => '_deleted' in revision).map(({ _id }) => _id));
    const leftBehind = (id: string) => {
      const remaining = foundIn(id, this.documents).filter(({ _id }) => !deleted.has(_id));
      return Object.fromEntries(remaining.map(({ _id, _rev }) => [_id, _rev]));
    };
    return super.write(
      revisions.map((revision) =>
        '_deleted' in revision ? { ...revision, left_behind: leftBehind(revision._id) } : revision,
      ),
    );
  }

  protected override noteChange(change: PouchDB.Core.ChangesResponseChange<object>): void {
    super.noteChange(change);
    this.changedSince.add(change.id);
  }

  /** The document whose list names this one. */
  protected listingOf(id: string): string | undefined {
    const [document] = this.documents.read([id]);
    const place = document && placeOf(document);
    return place?.list && place.id;
  }

  protected async restorePlaces(): Promise<void> {
    await this.mergeBranches();
    while (this.changedSince.size) {
      await takeEach(this.changedSince, async (id) => {
        const document = this.documents.get(id);
        for (const found of document ? [document] : foundIn(id, this.documents)) await this.restorePlaceOf(found);
      });
      await this.mergeBranches();
    }
    await takeEach(this.survivors, (id) => this.dropDeleted(id));
  }

  /** Hands documents on to whoever follows their ship: others may have corrected its number, by which it travels. */
  protected async followShips(ids: Iterable<string>): Promise<void> {
    for (const document of this.documents.read(ids)) {
      const channels = shipOf(document, this.documents)?.channels;
      if (!channels || channels === document.channels || !isOfShip(document)) continue;
      for (const { _id } of withNamed(document, this.documents)) {
        const leaf = (await this.leavesOf(_id)).find(isLive);
        if (leaf && leaf.channels !== channels) await this.store([successorOf(leaf, { ...leaf, channels })]);
      }
    }
    await this.catchUp();
  }

  /** Those that were sent before anybody knew of their ship's new number: they are where no ship travels any more. */
  protected leftBehind(): string[] {
    const ships = this.documents.find({ type: DocumentType.SHIP });
    const inUse = new Set(ships.map(({ channels }) => channels));
    const others = this.documents.all.filter((document) => isOfShip(document) && !inUse.has(document.channels));
    return others.map(({ _id }) => _id);
  }

  /** And that of its place, and so on. */
  private async restorePlaceOf(document: StoreDocument): Promise<void> {
    const passed = new Set<string>();
    let found: StoreDocument | undefined = document;
    while (found && !passed.has(found._id)) {
      const { _id, _rev } = found;
      passed.add(_id);
      const place = placeOf(found);
      if (!place) return;
      found = this.documents.get(place.id) ?? (await this.revive(place.id, document));
      if (!found || !place.list || entriesOf(found, place.list).includes(_id)) continue;
      if (this.survivors.has(_id) || (await this.hasComeBack(_id, _rev))) {
        await this.changeList(place.id, place.list, (entries) => [...entries.filter((id) => id !== _id), _id]);
      }
    }
  }

  /**
   * Whether others have brought the document back after a deletion that this device knows: two people may have deleted it
   * apart, and the second one has taken it off its list again.
   */
  private async hasComeBack(id: string, revision: string): Promise<boolean> {
    // Made, deleted, brought back: a first synchronisation would take five times as long if it asked for each document.
    if (parseInt(revision) < 3) return false;
    const leaf = (await this.leavesOf(id)).find(isLive);
    for (const rev of leaf ? pathOf(leaf) : []) if ((await this.get(id, { rev }))?.['_deleted']) return true;
    return false;
  }

  /** Brings a document back unless whoever deleted it knew of the one that is found in it. */
  private async revive(id: string, found: StoreDocument): Promise<StoreDocument | undefined> {
    const deletions = (await this.leavesOf(id)).filter(endsDocument);
    const [deletion] = deletions;
    if (!deletion || deletions.some((leaf) => hasKnown(leaf, found))) return undefined;
    const content = await this.lastContentOf(id, pathOf(deletion));
    if (!content) return undefined;
    await this.store([successorOf(deletion, content)]);
    await this.catchUp();
    this.survivors.add(id);
    return this.documents.get(id);
  }

  /** Takes out of the document's lists what others have deleted. */
  private async dropDeleted(id: string): Promise<void> {
    for (const list of LISTS) {
      const deleted = new Set<string>();
      for (const entry of entriesOf(this.documents.get(id), list)) {
        if (!this.documents.get(entry) && (await this.leavesOf(entry)).length) deleted.add(entry);
      }
      if (deleted.size) await this.changeList(id, list, (entries) => entries.filter((entry) => !deleted.has(entry)));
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
}

/** Whether it travels with a ship. Other versions may have left anything in the place of a text. */
function isOfShip({ channels }: StoreDocument): boolean {
  return typeof channels === 'string' && channels.startsWith(SHIP_CHANNEL);
}

/** Whether the device on which a document was deleted knew the other one as it is now. */
function hasKnown({ left_behind }: Leaf, { _id, _rev }: StoreDocument): boolean {
  if (!left_behind) return true;
  const known = Object.hasOwn(left_behind, _id) ? left_behind[_id] : undefined;
  return known !== undefined && (known === _rev || parseInt(known) > parseInt(_rev));
}

function entriesOf(document: StoreDocument | undefined, list: string): readonly string[] {
  return listOf(document?.[list]) as readonly string[];
}
