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
      // What the job comes to shows below, also when another window has ended its turn.
      const wait = (options: LockOptions) => navigator.locks?.request(this.name, options, begin).catch(() => undefined);
      await wait({ signal: AbortSignal.timeout(this.longestTurn) });
      if (!running) await wait({ steal: true });
      return begin();
    });
  }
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
