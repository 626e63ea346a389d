import { Hono } from 'hono';
import { basicAuth } from 'hono/basic-auth';

/** The newest version in the stores. */
const LATEST_VERSION = {
  a_force: 0,
  a_v_code: 1,
  notes: '<ul><li>First release</li></ul>',
};

/** The service that installed applications ask for their latest version. */
export function appUpdates(username: string, password: string): Hono {
  return new Hono()
    .use(basicAuth({ username, password }))
    .post('/appinfo/getLatestVersion.json', (c) => c.json({ data: LATEST_VERSION }));
}
