/** Runs the jobs of one key one after the other, those of different keys side by side. */
export class Queues {
  private readonly last = new Map<string, Promise<unknown>>();

  run<T>(key: string, job: () => Promise<T>): Promise<T> {
    const run = (this.last.get(key) ?? Promise.resolve()).then(job, job);
    this.last.set(key, run);
    const leave = () => this.last.get(key) === run && this.last.delete(key);
    run.then(leave, leave);
    return run;
  }
}
