import { once } from 'node:events';
import { existsSync } from 'node:fs';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { createAdaptorServer, type HttpBindings } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import { COMPRESSIBLE_CONTENT_TYPE_REGEX, compress } from 'hono/compress';
import { cors } from 'hono/cors';
import { etag } from 'hono/etag';
import { appUpdates } from './app-updates.ts';
import { type Buckets, openBuckets, publicAddresses } from './buckets.ts';
import { type Database, openDatabase } from './database.ts';
import type { DocumentStore } from './document-store.ts';
import { fileHandler } from './file-handler.ts';
import { gateway } from './gateway.ts';
import { PasswordCheck } from './password-check.ts';
import { ReportFaults } from './reports/report-faults.ts';
import { restApi } from './rest-api.ts';
import { readSharedSettings } from './settings.ts';
import { staffConsole } from './staff-console.ts';
import { surveyConsole } from './survey.ts';

/** Several hundred channels in one address are far more than Node takes by default. */
const LARGEST_HEADER = 1024 * 1024;

/** A file whose name changes with its content never has to be asked for again. Those in `assets` keep their names. */
const HASHED_NAME = /^\/(?!assets\/).*-[\w-]{8}\.\w+$/;

/** Where the installed application comes from, on Android and on iOS. */
const INSTALLED = ['https://localhost', 'capacitor://localhost'];
const A_DAY = 24 * 60 * 60;
/** What it asks for from there. */
const CALLED_BY_APP = /^\/(api|filehandler|storage|fmd|gateway)\//;

const APP_FOLDER = fileURLToPath(new URL('../dist/browser', import.meta.url));

/** What a test lets happen to a request in place of its answer; `Response.error()` cuts the connection. */
export type Intercept = (request: Request) => Response | undefined | Promise<Response | undefined>;

export interface ServerOptions {
  dataDir: string;
  /** 0 takes any free port. */
  port?: number;
  host?: string;
  /** Fills an empty data folder. */
  seed?: (database: Database, buckets: Buckets) => Promise<void>;
  /** Whether the gateway takes what devices have made of a document apart; newer ones keep a single line of revisions. */
  keepsBranches?: boolean;
}

export interface RunningServer {
  url: string;
  documents: DocumentStore;
  intercept?: Intercept | undefined;
  readonly reportFaults: ReportFaults;
  close(): Promise<void>;
}

/** Loaded for an empty data folder only: it brings the application's record models along. */
async function seedSampleData(database: Database, buckets: Buckets): Promise<void> {
  const sampleData = await import('./sample-data/seed.ts');
  await sampleData.seedSampleData(database, buckets);
}

/** One process on one port plays every system that the application talks to, and serves the application itself. */
export async function startServer({
  dataDir,
  port = 0,
  host = '127.0.0.1',
  seed = seedSampleData,
  keepsBranches = true,
}: ServerOptions): Promise<RunningServer> {
  const settings = readSharedSettings();
  const database = await openDatabase(join(dataDir, 'database'), keepsBranches);
  const buckets = openBuckets(join(dataDir, 'storage'));
  if ((await database.accounts.keys({ limit: 1 }).all()).length === 0) await seed(database, buckets);

  const passwords = new PasswordCheck(database.accounts);
  const reportFaults = new ReportFaults();
  const running: RunningServer = { url: '', documents: database.documents, reportFaults, close };
  const letInstalledIn = cors({ origin: INSTALLED, maxAge: A_DAY });
  const app = new Hono<{ Bindings: HttpBindings }>({ strict: false })
    .use((c, next) => (CALLED_BY_APP.test(c.req.path) ? letInstalledIn(c, next) : next()))
    .use(async (c, next) => {
      const answer = await running.intercept?.(c.req.raw);
      if (answer?.type !== 'error') return answer ?? next();
      c.env.outgoing.destroy();
      return RESPONSE_ALREADY_SENT;
    })
    .use(compress({ contentTypeFilter: isText }))
    .route('/api', restApi(database, buckets.uploads, reportFaults, passwords, settings.CREDENTIAL_PASSPHRASE))
    .route('/filehandler', fileHandler(database, buckets.uploads))
    .route('/storage', publicAddresses(buckets))
    .route('/fmd', appUpdates(settings.APP_UPDATE_USER, settings.APP_UPDATE_PASSWORD))
    .route('/gateway', gateway(database))
    .route('/survey', surveyConsole(database, passwords))
    .route('/report-faults', reportFaults.addTo(staffConsole(database, passwords)))
    .route('/', application());

  const server = createAdaptorServer({ fetch: app.fetch, serverOptions: { maxHeaderSize: LARGEST_HEADER } });
  await once(server.listen(port, host), 'listening');
  running.url = `http://localhost:${(server.address() as AddressInfo).port}`;
  return running;

  async function close(): Promise<void> {
    server.close();
    (server as Server).closeAllConnections();
    await once(server, 'close');
    await database.close();
  }
}

/** Documents in parts are text too. */
function isText(contentType: string): boolean {
  return COMPRESSIBLE_CONTENT_TYPE_REGEX.test(contentType) || contentType.startsWith('multipart/');
}

/** The built application; every address that a person may open in it leads to its one page. */
function application(): Hono {
  if (!existsSync(APP_FOLDER)) {
    return new Hono().get('*', (c) => c.text('The application is not built yet: run "npm run build".', 503));
  }
  const page = serveStatic({ path: join(APP_FOLDER, 'index.html') });
  return new Hono()
    .use(async (c, next) => {
      await next();
      const isFinal = c.res.ok && HASHED_NAME.test(c.req.path);
      c.header('Content-Security-Policy', "frame-ancestors 'self'");
      c.header('X-Content-Type-Options', 'nosniff');
      c.header('Cache-Control', isFinal ? 'max-age=31536000, immutable' : 'no-cache');
    })
    .use(etag())
    .use(serveStatic({ root: APP_FOLDER }))
    .get('*', (c, next) => (c.req.header('Accept')?.includes('text/html') ? page(c, next) : next()));
}
