/** So long may a synchronisation stand still before it counts as failed. */
const STANDSTILL = 2 * 60 * 1000;

/** How a job tells that it is getting on. */
export class Progress {
  private readonly controller = new AbortController();
  private timer = this.start();
  private isWhole = true;

  /**
   * Runs a job; rejects when it stands still for too long, or has had to leave something out. In the first case the job
   * ends at its next `check`.
   */
  static async of<T>(job: (progress: Progress) => Promise<T>): Promise<T> {
    const progress = new Progress();
    const { signal } = progress.controller;
    const standstill = new Promise<never>((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason as Error));
    });
    try {
      const result = await Promise.race([job(progress), standstill]);
      if (!progress.isWhole) throw new Error('Something was left out.');
      return result;
    } finally {
      clearTimeout(progress.timer);
    }
  }

  readonly moved = (): void => {
    clearTimeout(this.timer);
    this.timer = this.start();
  };

  /** The job goes on, and fails in the end. */
  leaveOut(): void {
    this.isWhole = false;
  }

  /** Throws when nobody waits for the job any more. */
  check(): void {
    this.controller.signal.throwIfAborted();
    this.moved();
  }

  private start(): ReturnType<typeof setTimeout> {
    return setTimeout(() => this.controller.abort(new Error('The synchronisation stands still.')), STANDSTILL);
  }
}
