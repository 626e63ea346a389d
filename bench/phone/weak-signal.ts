import { once } from 'node:events';
import { type IncomingMessage, createServer, request as forward } from 'node:http';
import type { AddressInfo } from 'node:net';
import { pipeline } from 'node:stream/promises';
import { setTimeout } from 'node:timers/promises';

/** What browsers call "Slow 4G": milliseconds before each request, and bytes in a second. */
const DELAY = 562;
const [DOWN, UP] = [180_000, 84_000];
const PIECE = 4096;

/** A way to the server that all requests of a phone share. */
export async function weakSignal(target: string) {
  const [down, up] = [new Line(DOWN), new Line(UP)];
  const server = createServer((request, response) => {
    const { url = '', method, headers } = request;
    const pass = async () => {
      await setTimeout(DELAY);
      const forwarded = forward(target + url, { method, headers });
      const [answer] = await Promise.all([
        once(forwarded, 'response'),
        pipeline(request, (body) => up.carry(body), forwarded),
      ]);
      const reply = answer[0] as IncomingMessage;
      response.writeHead(reply.statusCode ?? 500, reply.headers);
      await pipeline(reply, (body) => down.carry(body), response);
    };
    pass().catch(() => response.destroy());
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() };
}

/** Carries what many senders give it piece by piece, each in its turn. */
class Line {
  private freeAt = 0;

  constructor(private readonly bytesPerSecond: number) {}

  async *carry(body: AsyncIterable<Buffer>): AsyncGenerator<Buffer> {
    for await (const chunk of body) {
      for (let start = 0; start < chunk.length; start += PIECE) {
        const piece = chunk.subarray(start, start + PIECE);
        const now = performance.now();
        this.freeAt = Math.max(now, this.freeAt) + (piece.length / this.bytesPerSecond) * 1000;
        await setTimeout(this.freeAt - now);
        yield piece;
      }
    }
  }
}
