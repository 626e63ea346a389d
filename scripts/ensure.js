// Installs what a command needs and the machine lacks: `node scripts/ensure.js packages browser`.
// Plain JavaScript without imports from packages, since it runs before there are any.
import { spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { findChromium } from './chromium.js';

function run(command, args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' });
  return status === 0;
}

function fail(message) {
  console.error(message);
  process.exit(1);
}

function ensurePackages() {
  const installed = 'node_modules/.package-lock.json';
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  console.log('Installing packages, about a minute…');
  if (!run('npm', ['ci'])) fail('The packages could not be installed.');
}

function ensureBrowser() {
  if (findChromium()) return;
  const canInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (canInstall) {
    console.log('Installing Chromium for the browser tests…');
    const env = ['DEBIAN_FRONTEND=noninteractive', 'apt-get', '-qq'];
    run('env', [...env, 'update']);
    run('env', [...env, 'install', '-y', 'chromium']);
  }
  if (!findChromium()) fail('The browser tests need Chromium: install it, or name it in the variable CHROMIUM_PATH.');
}

const STEPS = { packages: ensurePackages, browser: ensureBrowser };
for (const need of process.argv.slice(2)) STEPS[need]();
