/** Runs jobs one after the other, in the order in which they are asked for. */
export class Queue {
  private last: Promise<unknown> = Promise.resolve();

  run<T>(job: () => Promise<T>): Promise<T> {
    const run = this.last.then(job, job);
    this.last = run.catch(() => undefined);
    return run;
  }
}

/** One queue for all of the application's windows that name it alike. */
export class CommonQueue extends Queue {
  /** Browsers may not notice that a window has gone in the middle of its turn: that ends after so many milliseconds. */
  constructor(
    private readonly name: string,
    private readonly longestTurn: number,
  ) {
    super();
  }

  override run<T>(job: () => Promise<T>): Promise<T> {
    return super.run(async () => {
      let running: Promise<T> | undefined;
      const begin = () => (running ??= job());
      const wait = () => request(this.name, { signal: AbortSignal.timeout(this.longestTurn) }, begin);
      // Of the windows that have waited for so long, one takes the turn over. The others wait for it: they would end its turn.
      const takeOver = async (isFirst: Lock | null) => {
        if (!isFirst) await wait();
        if (!running) await request(this.name, { steal: true }, begin);
      };
      await wait();
      if (!running) await request(`${this.name}, overdue`, { ifAvailable: true }, takeOver);
      return begin();
    });
  }
}

/** Completes in any case: whoever has a job learns from that what it comes to, also when another window ends its turn. */
async function request(name: string, options: LockOptions, job: (lock: Lock | null) => unknown): Promise<void> {
  await navigator.locks?.request(name, options, job).catch(() => undefined);
}

/** One run of the job at a time; everybody who asks before a run begins shares it. */
export function shared<T>(job: () => Promise<T>): () => Promise<T> {
  const queue = new Queue();
  let waiting: Promise<T> | undefined;
  const begin = (): Promise<T> => {
    waiting = undefined;
    return job();
  };
  return () => (waiting ??= queue.run(begin));
}
