import { type Context, Hono } from 'hono';
import { decryptUnder, encryptUnder } from '../src/providers/server/salted.ts';
import { Credentials } from './accounts.ts';
import { type Bucket, TICKER_KEY } from './buckets.ts';
import type { Database } from './database.ts';
import { expertApi } from './expert-api.ts';
import { DATABASE_NAME } from './gateway.ts';
import type { PasswordCheck } from './password-check.ts';
import { People } from './people.ts';
import { reportApi } from './reports/report-api.ts';
import type { ReportFaults } from './reports/report-faults.ts';
import { errorReply, fail, limitBody, originOf, type SignedIn, signedIn, success, textOf } from './rest-frame.ts';
import { shipApi } from './ship-api.ts';
import { userApi } from './user-api.ts';

/** Of somebody who isn't logged in, nothing larger is read. */
const LARGEST_LOGIN = 16 * 1024;
const LARGEST_BODY = 16 * 1024 * 1024;

/** The REST server's calls. `passphrase` encrypts credentials on their way between application and server. */
export function restApi(
  database: Database,
  uploads: Bucket,
  reportFaults: ReportFaults,
  passwords: PasswordCheck,
  passphrase: string,
): Hono<SignedIn> {
  const credentials = new Credentials(database.secret);
  const encrypt = (text: string): string => encryptUnder(passphrase, text);
  const decrypted = async (c: Context, name: string): Promise<string> =>
    decryptUnder(passphrase, await textOf(c, name)) ?? '';
  const api = new Hono<SignedIn>();

  api.onError(errorReply);

  api.post('/login_v3', limitBody(LARGEST_LOGIN), async (c) => {
    const username = await decrypted(c, 'username');
    const password = await decrypted(c, 'password');
    const account = await passwords.accountOf(username, password);
    if (!account) fail(401, 'Invalid username or password.');
    const { token, expiry } = credentials.issueToken(username);
    const { doUser, userType, email, fullname } = account;
    return c.json(success({ doUser, userType, email, fullname, token, expiryTime: new Date(expiry).toISOString() }));
  });

  api.use(signedIn(database), limitBody(LARGEST_BODY));

  // The log-in asks what the user may do: somebody without rights gets an answer too, and nothing of what follows.
  api.route('/', userApi(database));
  api.use(new People(database).admitted());

  api.post('/syncInfo', (c) => {
    const { username } = c.get('account');
    const origin = originOf(c);
    return c.json(
      success({
        param1: encrypt(`${origin}/gateway/${DATABASE_NAME}`),
        param2: encrypt(username),
        param3: encrypt(credentials.gatewayPassword(username)),
        param4: `${origin}/`,
        param5: TICKER_KEY,
      }),
    );
  });

  api.route('/', expertApi());
  api.route('/', shipApi(database));
  api.route('/', reportApi(uploads, reportFaults));
  api.all('*', () => fail(404, 'The server knows no such call.'));

  return api;
}
