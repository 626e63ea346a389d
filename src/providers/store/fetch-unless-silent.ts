/**
 * Like `fetch`, but cut off when nothing arrives for so many milliseconds, however long the whole takes. `onSound` hears of
 * everything that arrives.
 */
export async function fetchUnlessSilent(
  address: string,
  request: RequestInit,
  silence: number,
  onSound: () => void = () => undefined,
): Promise<Response> {
  const controller = new AbortController();
  const giveUp = () => controller.abort(new DOMException('Nothing arrives any more.', 'TimeoutError'));
  let timer = setTimeout(giveUp, silence);
  const hear = new TransformStream<Uint8Array, Uint8Array>({
    transform: (chunk, passed) => {
      clearTimeout(timer);
      timer = setTimeout(giveUp, silence);
      onSound();
      passed.enqueue(chunk);
    },
    flush: () => clearTimeout(timer),
  });
  try {
    const { body, status, statusText, headers } = await fetch(address, { ...request, signal: controller.signal });
    if (!body) clearTimeout(timer);
    return new Response(body?.pipeThrough(hear), { status, statusText, headers });
  } catch (failure) {
    clearTimeout(timer);
    throw failure;
  }
}
