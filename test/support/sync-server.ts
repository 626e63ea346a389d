import { cp, rm } from 'node:fs/promises';
import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { seedUsers } from '../../server/sample-data/seed.ts';
import { type Intercept, type RunningServer, type ServerOptions, startServer } from '../../server/server.ts';

const PAGE = '<!doctype html><script type="module" src="sync-page.js"></script>';
const PASSED_ON = 'X-Passed-On';

/** The page of the synchronisation's tests, and the application's worker at the address where it looks for it. */
async function bundle(): Promise<ReadonlyMap<string, string>> {
  const { outputFiles } = await build({
    entryPoints: {
      'sync-page': 'test/support/sync-page.ts',
      'store.worker': 'src/providers/store/store.worker.ts',
    },
    absWorkingDir: fileURLToPath(new URL('../..', import.meta.url)),
    outdir: '/',
    bundle: true,
    write: false,
    format: 'esm',
    define: { global: 'globalThis' },
    tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
  });
  return new Map(outputFiles.map(({ path, text }) => [basename(path).replace('worker.js', 'worker'), text]));
}

/** The local server with its users but no ships, which can go down and come back at the same address. */
export class SyncServer {
  private running?: RunningServer;
  private port = 0;
  private readonly scripts = bundle();

  /** What happens to requests to the sync gateway. */
  onExchange: Intercept = answer;

  constructor(
    private readonly dataDir: string,
    private readonly options: Pick<ServerOptions, 'keepsBranches'> = {},
  ) {}

  get url(): string {
    return this.server.url;
  }

  get documents(): RunningServer['documents'] {
    return this.server.documents;
  }

  async start(): Promise<void> {
    const scripts = await this.scripts;
    this.running = await startServer({ ...this.options, dataDir: this.dataDir, port: this.port, seed: seedUsers });
    this.port = Number(new URL(this.url).port);
    this.running.intercept = (request) => {
      const { pathname } = new URL(request.url);
      const script = scripts.get(basename(pathname));
      if (script) return new Response(script, { headers: { 'Content-Type': 'text/javascript' } });
      if (pathname === '/') return new Response(PAGE, { headers: { 'Content-Type': 'text/html' } });
      const isExchange = pathname.startsWith('/gateway/') && !request.headers.has(PASSED_ON);
      return isExchange ? this.onExchange(request) : undefined;
    };
  }

  /** Ends all connections, whatever is under way. */
  async stop(): Promise<void> {
    await this.running?.close();
    this.running = undefined;
  }

  /** Keeps everything as it is for the next `restore`. */
  async backUp(): Promise<void> {
    await this.copyData(this.dataDir, this.backup);
  }

  async restore(): Promise<void> {
    await this.copyData(this.backup, this.dataDir);
  }

  private get backup(): string {
    return `${this.dataDir}-backup`;
  }

  private async copyData(from: string, to: string): Promise<void> {
    await this.stop();
    await rm(to, { recursive: true, force: true });
    await cp(from, to, { recursive: true });
    await this.start();
  }

  /** Lets one of the next requests to the sync gateway fail. */
  disturb(requestsBefore: number, failure: Intercept): void {
    let requests = 0;
    this.onExchange = (request) => (requests++ === requestsBefore ? failure(request) : undefined);
  }

  calm(): void {
    this.onExchange = answer;
  }

  private get server(): RunningServer {
    if (!this.running) throw new Error('The server is down.');
    return this.running;
  }
}

function answer(): undefined {
  return undefined;
}

/** Cuts the connection before the request has reached the server. */
export function cut(): Response {
  return Response.error();
}

/** Lets the server do what it is asked, and cuts the connection before its answer. */
export async function swallowAnswer(request: Request): Promise<Response> {
  await passOn(request).catch(() => undefined);
  return Response.error();
}

/** Has the server answer the request after all, or another one in its place. */
export async function passOn(request: Request, body?: string): Promise<Response> {
  const { method, url } = request;
  const headers = new Headers(request.headers);
  headers.set(PASSED_ON, '1');
  headers.delete('Content-Length');
  return fetch(url, { method, headers, body: body ?? (method === 'GET' ? undefined : await request.text()) });
}
