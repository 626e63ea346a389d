import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { parseArgs } from 'node:util';
import { chromium, type Browser } from '@playwright/test';
import { build } from 'esbuild';
import { findChromium } from '../scripts/chromium.js';
import { seedUsers } from '../server/sample-data/seed.ts';
import { startServer } from '../server/server.ts';
import type { RemoteDatabase } from '../src/providers/store/gateway.ts';
import { openSession } from '../test/support/device.ts';
import type { Comparison } from './pages/comparison.ts';
import { SERVER_FLEET, fleet } from './pages/fleet.ts';
import { measurePhone } from './phone/measure.ts';

/**
 * The measurements, each a file in `pages` that runs in the browser: it exports `measure`, which is given the
 * sync gateway and completes with a list of comparisons. `npm run bench -- NAME` runs one of them alone. `phone` uses
 * the application itself, on a weak phone.
 */
const PAGES = ['in-memory-copy', 'inspection-content', 'reports', 'synchronisation', 'phone'];

const WORKERS = ['src/providers/store/store.worker.ts', 'bench/pages/bare-store.worker.ts'];

/** The scripts of the pages, and the workers at the addresses where they look for them. */
async function bundle(pages: readonly string[]): Promise<Map<string, string>> {
  const { outputFiles } = await build({
    entryPoints: [
      ...pages.map((page) => ({ in: `bench/pages/${page}.ts`, out: page })),
      ...WORKERS.map((worker) => ({ in: worker, out: basename(worker, '.ts') })),
    ],
    outdir: '/',
    bundle: true,
    write: false,
    format: 'esm',
    define: { global: 'globalThis', ngDevMode: 'false' },
    tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
  });
  return new Map(outputFiles.map(({ path, text }) => [path.replace('.worker.js', '.worker'), text]));
}

/** The local server with a fleet, and beside the application the pages that measure. */
async function serve(scripts: ReadonlyMap<string, string>, dataDir: string) {
  const server = await startServer({ dataDir, seed: seedUsers });
  await server.documents.save(fleet(...SERVER_FLEET));
  server.intercept = ({ url }) => {
    const { pathname } = new URL(url);
    const script = scripts.get(pathname);
    if (script) return new Response(script, { headers: { 'Content-Type': 'text/javascript' } });
    const isPage = pathname === '/';
    return isPage ? new Response('<!doctype html>', { headers: { 'Content-Type': 'text/html' } }) : undefined;
  };
  return server;
}

/** In a profile of its own, so that no measurement finds documents of another. */
async function measure(
  browser: Browser,
  address: string,
  gateway: RemoteDatabase,
  page: string,
): Promise<Comparison[]> {
  const context = await browser.newContext();
  try {
    const tab = await context.newPage();
    await tab.goto(address);
    return await tab.evaluate(
      async ([script, gateway]) => (await import(script)).measure(gateway) as Promise<Comparison[]>,
      [`/${page}.js`, gateway] as const,
    );
  } finally {
    await context.close();
  }
}

function report({ name, ratio, limit, detail }: Comparison): boolean {
  const passed = ratio <= limit;
  console.log(`${passed ? 'pass' : 'FAIL'}  ${ratio.toFixed(2)} of at most ${limit.toFixed(2)}  ${name} (${detail})`);
  return passed;
}

const { positionals } = parseArgs({ allowPositionals: true });
const pages = positionals.length ? positionals : PAGES;
const dataDir = await mkdtemp(join(tmpdir(), 'bench-'));
const server = await serve(await bundle(pages.filter((page) => page !== 'phone')), dataDir);
const { server: gateway } = await openSession(server.url, 'emil');
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  for (const page of pages) {
    console.log(`\nMeasuring ${page}…`);
    const comparisons = page === 'phone' ? measurePhone(browser, dataDir) : measure(browser, server.url, gateway, page);
    for (const comparison of await comparisons) {
      if (!report(comparison)) process.exitCode = 1;
    }
  }
} finally {
  await browser.close();
  await server.close();
  await rm(dataDir, { recursive: true });
}
