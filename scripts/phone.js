// Builds the application for phones and tablets, and brings it into the projects for Android Studio and Xcode:
// `node scripts/phone.js [ADDRESS]`. Where the settings name no server, it talks to the one at the address, or to the local
// server on this machine.
import { spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { SETTINGS, settingsFor } from './phone-settings.js';

const PAGES = ['android/app/src/main/assets/public', 'ios/App/App/public'];

function run(command, args, env = {}) {
  // Nobody is there to answer: the tools then ask nothing, and report nothing to their makers.
  const stdio = ['ignore', 'inherit', 'inherit'];
  const options = { env: { ...process.env, ...env }, stdio, shell: process.platform === 'win32' };
  const { status } = spawnSync(command, args, options);
  if (status !== 0) process.exit(status ?? 1);
}

/** Where other devices in the network find this machine. */
function ownAddress() {
  const addresses = Object.values(networkInterfaces()).flat();
  const own = addresses.find(({ family, internal }) => family === 'IPv4' && !internal);
  return `http://${own?.address ?? 'localhost'}:8100`;
}

const [, , server = ownAddress()] = process.argv;
const settings = settingsFor(server);
const lacksHttps = Object.values(settings).some((value) => value.startsWith('http:'));

run('node', ['scripts/build.js']);
run('cap', ['sync'], { SERVER_LACKS_HTTPS: String(lacksHttps) });
for (const folder of PAGES) writeFileSync(`${folder}/${SETTINGS}`, JSON.stringify(settings));

console.log(`
  The application for phones talks to ${settings.BASE_URL}${lacksHttps ? ', without HTTPS: it is for trying alone' : ''}

  npx cap open android    opens it in Android Studio
  npx cap open ios        opens it in Xcode
`);
