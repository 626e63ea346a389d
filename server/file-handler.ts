import { Hono } from 'hono';
import type { Bucket } from './buckets.ts';
import type { Database } from './database.ts';
import { People } from './people.ts';
import { errorReply, fail, limitBody, signedIn, success } from './rest-frame.ts';

const LARGEST_FILE = 100 * 1024 * 1024;

/** Photos and PDF files on their way to and from object storage. Each has a name of its own, under which it stays. */
export function fileHandler(database: Database, uploads: Bucket): Hono {
  const handler = new Hono();
  handler.onError(errorReply);

  const admitted = new People(database).admitted();
  handler.post('/s3/upload', signedIn(database), admitted, limitBody(LARGEST_FILE), async (c) => {
    const folder = c.req.header('filekey') ?? fail(400, 'The header "filekey" is missing.');
    const { file } = await c.req.parseBody().catch(() => fail(400, 'The form can not be read.'));
    if (!(file instanceof File) || !file.name) fail(400, 'The form holds no "file".');
    const key = `${folder}/${file.name}`;
    const content = await file.bytes();
    const stored = await uploads.read(key);
    if (!stored) await uploads.write(key, content);
    else if (!stored.equals(content)) fail(409, 'There is another file of this name.');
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
