import { Hono } from 'hono';
import type { Bucket } from './buckets.ts';
import type { Database } from './database.ts';
import { errorReply, fail, limitBody, signedIn, success } from './rest-frame.ts';

const LARGEST_FILE = 100 * 1024 * 1024;

/** Photos and PDF files on their way to and from object storage. */
export function fileHandler(database: Database, uploads: Bucket): Hono {
  const handler = new Hono();
  handler.onError(errorReply);

  handler.post('/s3/upload', signedIn(database), limitBody(LARGEST_FILE), async (c) => {
    const folder = c.req.header('filekey') ?? fail(400, 'The header "filekey" is missing.');
    const { file } = await c.req.parseBody().catch(() => fail(400, 'The form can not be read.'));
    if (!(file instanceof File) || !file.name) fail(400, 'The form holds no "file".');
    const key = `${folder}/${file.name}`;
    await uploads.write(key, await file.bytes());
    return c.json(success(key));
  });

  // The address carries no credentials: pictures are shown, and files opened, by their address alone.
  handler.get('/s3/fetch', async (c) => {
    // Keys are escaped byte by byte, which the parsed query would misread.
    const [, escapedKey = ''] = /[?&]filekey=([^&]*)/.exec(c.req.url) ?? [];
    return (await uploads.response(unescape(escapedKey))) ?? fail(404, 'There is no such file.');
  });

  return handler;
}
