/** One run of the job at a time; everybody who asks before a run begins shares it. */
export function shared<T>(job: () => Promise<T>): () => Promise<T> {
  let running: Promise<unknown> = Promise.resolve();
  let waiting: Promise<T> | undefined;
  const begin = (): Promise<T> => {
    waiting = undefined;
    const run = job();
    running = run.catch(() => undefined);
    return run;
  };
  return () => (waiting ??= running.then(begin));
}
