import type { Position } from './gateway';

/** Up to where the changes of each channel have come. */
export type Positions = Readonly<Record<string, Position>>;

const START: Position = 0;

/** The channels by their positions: one request can follow those that stand at the same place. */
export function groupByPosition(channels: readonly string[], positions: Positions): Map<Position, string[]> {
  const groups = new Map<Position, string[]>();
  for (const channel of new Set(channels)) {
    const position = (Object.hasOwn(positions, channel) && positions[channel]) || START;
    const group = groups.get(position);
    if (group) group.push(channel);
    else groups.set(position, [channel]);
  }
  return groups;
}

export function moveTo(position: Position, channels: readonly string[], positions: Positions): Positions {
  return { ...positions, ...Object.fromEntries(channels.map((channel) => [channel, position])) };
}
