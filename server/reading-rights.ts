import { createHash } from 'node:crypto';
import { type Account, isStaff } from './accounts.ts';
import type { DocumentStore } from './document-store.ts';
import { linksOf } from './revisions.ts';

interface ReadingRights {
  mayRead(channel: string): boolean;
  /** Differs when the rights do. */
  fingerprint: string;
}

/**
 * Everyone reads their own profile; ship owners the channels of their own ships and of these ships' inspections;
 * the society's staff those of every ship, since the online search opens any.
 */
export function readingRights(account: Account, documents: DocumentStore): ReadingRights {
  const profile = `USERPROFILE_${account.username}`;
  if (isStaff(account)) {
    return {
      mayRead: (channel) => channel === profile || /^(SHIP|INSPECTION)_./.test(channel),
      fingerprint: 'staff',
    };
  }
  const ships = new Set(shipChannels(account));
  const channels = new Set([profile, ...ships, ...inspectionChannels(ships, documents)]);
  return {
    mayRead: (channel) => channels.has(channel),
    fingerprint: createHash('sha256')
      .update([...channels].sort().join())
      .digest('hex'),
  };
}

/** A ship may travel under either of its numbers. */
export function shipChannels({ ships }: Account): string[] {
  const numbers = ships.flatMap(({ imoNumber, registerNumber }) => [imoNumber, registerNumber]);
  return numbers.filter(Boolean).map((number) => `SHIP_${number}`);
}

/**
 * Of the inspections that a ship names, those that name this ship as well, and those that staff have named before they come.
 * Owners may have sent what a surveyor had left on the same phone: by itself, a ship of theirs gives them no rights.
 */
function* inspectionChannels(ships: ReadonlySet<string>, documents: DocumentStore): Generator<string> {
  for (const { id: ship, leaves } of documents.all()) {
    for (const { channel = '', links, revision } of leaves) {
      if (!ships.has(channel)) continue;
      const isOfShip = (id: string) => {
        const named = documents.get(id)?.leaves.flatMap((inspection) => inspection.links) ?? [];
        return named.length ? named.includes(ship) : links.includes(id);
      };
      yield* [...links, ...linksOf(revision)].filter(isOfShip).map((id) => `INSPECTION_${id}`);
    }
  }
}
