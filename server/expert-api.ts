import { Hono } from 'hono';
import { refuse, type SignedIn, success, textOf } from './rest-frame.ts';

const ADDRESS = /^\S+@\S+$/;

/** Clients ask for an expert by e-mail. This server shows on its terminal what it would write. */
export function expertApi(): Hono<SignedIn> {
  const api = new Hono<SignedIn>();

  api.post('/emailApi/sendEmail_v2', async (c) => {
    const requester = await textOf(c, 'emailRequester');
    if (!ADDRESS.test(requester)) refuse(`No expert can write to "${requester}".`);
    console.log('An expert is asked for:', JSON.stringify(await c.req.json(), undefined, 2));
    return c.json(success(null, 'The request has been sent.'));
  });

  return api;
}
