import type { Database } from './database.ts';
import { changed } from './document.ts';
import type { DocumentStore } from './document-store.ts';
import { shipChannels } from './reading-rights.ts';
import { channelsOf } from './ship-assignments.ts';

/** A ship whose number has been corrected travels in another channel from then on. */
interface Move {
  from: string;
  to: string;
}

/** Has people keep ships that have moved: those who work on them, and their owners. */
export async function followShips(shipIds: readonly string[], { accounts, documents }: Database): Promise<void> {
  const moves = shipIds.flatMap((id) => movesOf(id, documents));
  if (moves.length === 0) return;

  await documents.change(() =>
    documents.ofType('user_profile').flatMap((profile) => {
      const channels = channelsOf(profile);
      const added = destinations(moves, channels);
      return added.length ? [changed(profile, { user_channels: [...channels, ...added] })] : [];
    }),
  );

  const owners = (await accounts.values().all()).filter(({ ships }) => ships.length);
  // Nobody gets a right to a number that belongs to somebody else, or to another ship.
  const taken = owners.flatMap(shipChannels);
  const ships = documents.ofType('ship').map(({ channels }) => channels);
  const free = moves.filter(({ to }) => !taken.includes(to) && ships.indexOf(to) === ships.lastIndexOf(to));
  for (const owner of owners) {
    const added = destinations(free, shipChannels(owner)).map((channel) => ({
      registerNumber: channel.slice('SHIP_'.length),
      imoNumber: '',
    }));
    if (added.length) await accounts.put(owner.username, { ...owner, ships: [...owner.ships, ...added] });
  }
}

function movesOf(shipId: string, documents: DocumentStore): Move[] {
  const { channel: to = '', given, left = [] } = documents.get(shipId)?.leaves[0] ?? {};
  return to === given ? left.map((from) => ({ from, to })) : [];
}

/** Where those ships are now that somebody has followed so far. */
function destinations(moves: readonly Move[], channels: readonly string[]): string[] {
  const lost = moves.filter(({ from, to }) => channels.includes(from) && !channels.includes(to));
  return [...new Set(lost.map(({ to }) => to))];
}
