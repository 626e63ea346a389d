import { newDocumentId } from '../store/new-document';

/** So long may a synchronisation stand still before it counts as failed. */
const STANDSTILL = 2 * 60 * 1000;

/** How a job tells that it is getting on. */
export class Progress {
  /** Tells the job apart from others. */
  readonly run = newDocumentId();
  private readonly controller = new AbortController();
  private timer = this.start();
  /** The job has had to leave something out: it goes on, and has failed in the end. */
  hasLeftOut = false;

  /** Runs a job; rejects when it stands still for too long. The job then ends at its next `check`. */
  static async of<T>(job: (progress: Progress) => Promise<T>): Promise<T> {
    const progress = new Progress();
    const { signal } = progress.controller;
    const standstill = new Promise<never>((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason as Error));
    });
    try {
      return await Promise.race([job(progress), standstill]);
    } finally {
      clearTimeout(progress.timer);
    }
  }

  readonly moved = (): void => {
    clearTimeout(this.timer);
    this.timer = this.start();
  };

  /** Throws when nobody waits for the job any more. */
  check(): void {
    this.controller.signal.throwIfAborted();
    this.moved();
  }

  private start(): ReturnType<typeof setTimeout> {
    return setTimeout(() => this.controller.abort(new Error('The synchronisation stands still.')), STANDSTILL);
  }
}

/** How far a run is, in per cent, once it has the list of ships, their documents, and those of their inspections. */
interface Percentages {
  readonly shipList: number;
  readonly ships: number;
  readonly inspections: number;
}

export const DESKTOP: Percentages = { shipList: 10, ships: 25, inspections: 50 };
/** Here the files follow. */
export const DEVICE: Percentages = { shipList: 2, ships: 5, inspections: 20 };

/** When the file at this place of the list has come. */
export function downloaded(index: number, count: number): number {
  return 20 + Math.floor((50 * index) / count);
}

/** When the file at this place of the list has gone. */
export function uploaded(index: number, count: number): number {
  return 70 + Math.floor((30 * index) / count);
}
