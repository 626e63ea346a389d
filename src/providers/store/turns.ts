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
  constructor(private readonly name: string) {
    super();
  }

  override run<T>(job: () => Promise<T>): Promise<T> {
    return super.run(async () => navigator.locks?.request(this.name, job) ?? job());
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
