import { createHash } from 'node:crypto';
import type { Account } from './accounts.ts';
import type { StoredDocument } from './document-store.ts';

export interface ReadingRights {
  mayRead(channel: string): boolean;
  /** Differs when the rights do. */
  fingerprint: string;
}

/**
 * Everyone reads their own profile; ship owners the channels of their own ships and of these ships' inspections;
 * the society's staff those of every ship, since the online search opens any.
 */
export function readingRights(account: Account, documents: Iterable<StoredDocument>): ReadingRights {
  const profile = `USERPROFILE_${account.username}`;
  if (account.doUser || account.userType !== 'ZL_CLIENT_USER') {
    return {
      mayRead: (channel) => channel === profile || /^(SHIP|INSPECTION)_./.test(channel),
      fingerprint: 'staff',
    };
  }
  const ships = new Set(
    account.ships
      .flatMap(({ imoNumber, registerNumber }) => [imoNumber, registerNumber])
      .filter(Boolean)
      .map((number) => `SHIP_${number}`),
  );
  const channels = new Set([profile, ...ships, ...inspectionChannels(ships, documents)]);
  return {
    mayRead: (channel) => channels.has(channel),
    fingerprint: createHash('sha256')
      .update([...channels].sort().join())
      .digest('hex'),
  };
}

function* inspectionChannels(ships: ReadonlySet<string>, documents: Iterable<StoredDocument>): Generator<string> {
  for (const { leaves } of documents) {
    for (const { revision, channel = '' } of leaves) {
      const { inspections } = revision;
      if (revision.type !== 'ship' || !ships.has(channel) || !Array.isArray(inspections)) continue;
      yield* inspections.map((id) => `INSPECTION_${id}`);
    }
  }
}
