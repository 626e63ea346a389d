import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { chromium, type Browser } from '@playwright/test';
import { build } from 'esbuild';
import { findChromium } from '../scripts/chromium.js';
import type { Comparison } from './pages/comparison.ts';

/**
 * The measurements, each a file in `pages` that runs in the browser: it exports `measure`, which completes with a list
 * of comparisons. `npm run bench -- NAME` runs one of them alone.
 */
const PAGES = ['in-memory-copy'];

const WORKER = 'src/providers/db-helper/store.worker.ts';

/** The scripts of the pages, and the application's worker at the address where they look for it. */
async function bundle(pages: readonly string[]): Promise<Map<string, string>> {
  const { outputFiles } = await build({
    entryPoints: [
      ...pages.map((page) => ({ in: `bench/pages/${page}.ts`, out: page })),
      { in: WORKER, out: 'store.worker' },
    ],
    outdir: '/',
    bundle: true,
    write: false,
    format: 'esm',
    define: { global: 'globalThis' },
  });
  return new Map(outputFiles.map(({ path, text }) => [path.replace('store.worker.js', 'store.worker'), text]));
}

async function serve(scripts: ReadonlyMap<string, string>) {
  const server = createServer(({ url = '/' }, response) => {
    const script = scripts.get(url);
    response.setHeader('content-type', script ? 'text/javascript' : 'text/html');
    response.end(script ?? '<!doctype html><title>Measurements</title>');
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;
  return { address: `http://127.0.0.1:${port}/`, close: () => server.close() };
}

/** In a profile of its own, so that no measurement finds documents of another. */
async function measure(browser: Browser, address: string, page: string): Promise<Comparison[]> {
  const context = await browser.newContext();
  try {
    const tab = await context.newPage();
    await tab.goto(address);
    return await tab.evaluate(
      async (script) => (await import(script)).measure() as Promise<Comparison[]>,
      `/${page}.js`,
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
const server = await serve(await bundle(pages));
const browser = await chromium.launch({ executablePath: findChromium() });
try {
  for (const page of pages) {
    console.log(`\nMeasuring ${page}…`);
    for (const comparison of await measure(browser, server.address, page)) {
      if (!report(comparison)) process.exitCode = 1;
    }
  }
} finally {
  await browser.close();
  server.close();
}
