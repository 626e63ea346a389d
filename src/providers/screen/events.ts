import { Injectable } from '@angular/core';
import type { UploadedImage } from '../../models/pictures/uploaded-image';

export type SyncOutcome = 'part1complete' | 'complete' | 'internetError';

/** The values that each named event of the application carries. */
interface EventValues {
  /** A ship's document id: synchronise this ship. */
  syncdata: [shipId: string];
  /** The user has saved something, whatever it belongs to. */
  saved: [];
  /** The documents of the ships are there; those of their inspections are still on their way. */
  shipsHaveCome: [];
  synccallback: [outcome: SyncOutcome];
  synccallbackForLogout: [outcome: SyncOutcome];
  synccallbackForASSIGN: [outcome: SyncOutcome];
  synccallbackforImage: [outcome: SyncOutcome, images: readonly UploadedImage[]];
  /** The id of a marked picture's document: the pages on the way to it close. */
  imageAfterTagging: [imageId: string];
  /** The same on the client's way, where the location shows the picture already. */
  closeZoomImagePage: [];
}

type EventName = keyof EventValues;
type Handler<E extends EventName> = (...values: EventValues[E]) => void;
type Handlers = { [E in EventName]?: Set<Handler<E>> };

/** The in-app event bus between pages and services. */
@Injectable({ providedIn: 'root' })
export class Events {
  private readonly handlers: Handlers = {};

  /** Listens until the returned function is called, or until the event is cleared. */
  subscribe<E extends EventName>(event: E, handler: Handler<E>): () => void {
    const listening: Set<Handler<E>> = this.handlers[event] ?? new Set<Handler<E>>();
    this.handlers[event] = listening as Handlers[E];
    listening.add(handler);
    return () => listening.delete(handler);
  }

  /** Removes every listener of the event. */
  clear(event: EventName): void {
    this.handlers[event]?.clear();
  }

  publish<E extends EventName>(event: E, ...values: EventValues[E]): void {
    const listening: Set<Handler<E>> | undefined = this.handlers[event];
    for (const handler of [...(listening ?? [])]) handler(...values);
  }
}
