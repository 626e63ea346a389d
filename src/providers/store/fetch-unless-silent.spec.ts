import { fetchUnlessSilent } from './fetch-unless-silent';

describe('fetchUnlessSilent', () => {
  afterEach(() => vi.useRealTimers());

  /** Answers with a part each second, then falls silent or ends. */
  function answer(parts: number, ends: boolean): void {
    vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
      const body = new ReadableStream<Uint8Array>({
        async start(controller) {
          signal?.addEventListener('abort', () => controller.error(signal.reason));
          for (let part = 0; part < parts; part++) {
            await new Promise((resolve) => setTimeout(resolve, 1000));
            controller.enqueue(new Uint8Array(1));
          }
          if (ends) controller.close();
        },
      });
      return new Response(body);
    });
  }

  it('waits for a slow answer to its end, and gives up one that falls silent', async () => {
    vi.useFakeTimers();
    answer(10, true);
    const slow = (await fetchUnlessSilent('/plan.pdf', {}, 3000)).arrayBuffer();
    await vi.advanceTimersByTimeAsync(11_000);
    expect((await slow).byteLength).toBe(10);

    answer(2, false);
    const silent = (await fetchUnlessSilent('/plan.pdf', {}, 3000)).arrayBuffer().catch((error: Error) => error.name);
    await vi.advanceTimersByTimeAsync(5100);
    expect(await silent).toBe('TimeoutError');
    vi.unstubAllGlobals();
  });
});
