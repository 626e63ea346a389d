import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname, extname, resolve, sep } from 'node:path';
import { Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

/** Everything else is handed out as a download: a stored page must not run as a part of the application. */
const CONTENT_TYPES: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.png': 'image/png',
  '.pdf': 'application/pdf',
  '.json': 'application/json',
};

/** A folder of files under keys such as "app_images/photo.jpg". */
export class Bucket {
  constructor(private readonly folder: string) {}

  async write(key: string, content: Uint8Array | string): Promise<void> {
    const path = this.locate(key);
    if (!path) throw new HTTPException(400, { message: 'The file key is not valid.' });
    await mkdir(dirname(path), { recursive: true });
    // Renamed when it is complete, so that an interrupted upload leaves no half file under its key.
    const unfinished = `${path}.${crypto.randomUUID()}.part`;
    await writeFile(unfinished, content);
    await rename(unfinished, path);
  }

  async read(key: string): Promise<Buffer | undefined> {
    const path = this.locate(key);
    return path ? readFile(path).catch(() => undefined) : undefined;
  }

  async response(key: string): Promise<Response | undefined> {
    const content = await this.read(key);
    if (!content) return undefined;
    const type = CONTENT_TYPES[extname(key).toLowerCase()] ?? 'application/octet-stream';
    return new Response(new Uint8Array(content), {
      headers: { 'Content-Type': type, 'X-Content-Type-Options': 'nosniff' },
    });
  }

  /** The file's place, unless the key leads out of the bucket. */
  private locate(key: string): string | undefined {
    const path = resolve(this.folder, key);
    return path.startsWith(this.folder + sep) && !key.includes('\0') ? path : undefined;
  }
}

/** The object storage. */
export interface Buckets {
  /** Photos and PDF files. */
  uploads: Bucket;
  /** The maintenance notice, under `TICKER_KEY`. */
  maintenance: Bucket;
}

export const TICKER_KEY = 'ticker.json';

export function openBuckets(folder: string): Buckets {
  return {
    uploads: new Bucket(resolve(folder, 'zl-ihm-prod')),
    maintenance: new Bucket(resolve(folder, 'zl-maintenance')),
  };
}

/** The files by their public addresses: bucket name, "/", key. */
export function publicAddresses({ uploads, maintenance }: Buckets): Hono {
  return new Hono()
    .get('/zl-ihm-prod/:key{.+}', async (c) => (await uploads.response(c.req.param('key'))) ?? c.notFound())
    .get('/zl-maintenance/:key{.+}', async (c) => (await maintenance.response(c.req.param('key'))) ?? c.notFound());
}
