import { Positions, START, groupByPosition } from './checkpoint';
import type { Changes, Gateway, Position } from './gateway';

/** How many changes of the server are listed at a time. */
const LISTED = 10_000;

interface Page extends Changes {
  readonly isLast: boolean;
}

/** The server's lists of changes. Those that will be needed soon travel before anybody takes them. */
export class ChangeLists {
  private readonly travelling = new Map<string, Promise<Page>>();

  constructor(private readonly gateway: Gateway) {}

  /**
   * Asks for what has changed since the first of these positions; the others have to wait. So do lists from the very start,
   * which are long.
   */
  prepare(channels: readonly string[], positions: Positions): void {
    const [first] = groupByPosition(channels, positions);
    if (first && first[0] !== START) void this.ask(first[1], first[0]);
  }

  /** What is taken from now on is asked for from now on. */
  forget(): void {
    this.travelling.clear();
  }

  /** Asks for the next changes in the channels after a position. */
  ask(channels: readonly string[], since: Position): Promise<Page> {
    const key = keyOf(channels, since);
    const list = this.travelling.get(key) ?? this.read(channels, since);
    this.travelling.set(key, list);
    return list;
  }

  take(channels: readonly string[], since: Position): Promise<Page> {
    const list = this.ask(channels, since);
    this.travelling.delete(keyOf(channels, since));
    return list;
  }

  private read(channels: readonly string[], since: Position): Promise<Page> {
    const page = this.gateway.changes(channels, since, LISTED).then((changes) => {
      return { ...changes, isLast: changes.results.length < LISTED };
    });
    // Whoever takes it hears of a failure.
    page.catch(() => undefined);
    return page;
  }
}

function keyOf(channels: readonly string[], since: Position): string {
  return `${since} ${channels.join()}`;
}
