import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';
import type { Buckets } from './buckets.ts';
import type { Database } from './database.ts';
import { NEW_SHIPS } from './sample-data/new-ships.ts';
import { SAMPLE_PASSWORD, SAMPLE_USERS } from './sample-data/users.ts';
import { startServer } from './server.ts';

// Settings: PORT (8100 or the next free one), HOST (this machine alone; 0.0.0.0 lets others in), DATA_DIR (data).
const { PORT, HOST = '127.0.0.1', DATA_DIR = 'data' } = process.env;

// An argument stands above them: the port where `ng serve` expects this server. It then serves the application itself.
const [, , portForDevelopment] = process.argv;
const fixedPort = portForDevelopment ?? PORT;

function isFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .listen(port, HOST, () => probe.close(() => resolve(true)));
  });
}

async function firstFreePort(port: number): Promise<number> {
  return (await isFree(port)) ? port : firstFreePort(port + 1);
}

/** Ends the program with a reason that a person understands. */
function giveUp(error: Error & { code?: string }): never {
  const causes = [error, error.cause as typeof error | undefined].map((cause) => cause?.code);
  const remedy = portForDevelopment ? 'end the program that uses it' : 'name another one in the setting PORT';
  if (causes.includes('EADDRINUSE')) console.error(`Port ${fixedPort} is taken: ${remedy}.`);
  else if (causes.includes('LEVEL_LOCKED')) console.error(`Another server is using the folder "${DATA_DIR}".`);
  else console.error(error);
  process.exit(1);
}

/** Loaded for the first start alone. */
async function seed(database: Database, buckets: Buckets): Promise<void> {
  const { seedWithReports } = await import('./sample-data/printed-reports.ts');
  await seedWithReports(database, buckets);
}

const { url } = await startServer({
  dataDir: DATA_DIR,
  port: fixedPort ? Number(fixedPort) : await firstFreePort(8100),
  host: HOST,
  seed,
}).catch(giveUp);

/** For other devices in the network, when they are let in. */
const otherAddresses = Object.values(networkInterfaces())
  .flatMap((addresses) => addresses ?? [])
  .filter(({ family, internal }) => HOST === '0.0.0.0' && family === 'IPv4' && !internal)
  .map(({ address }) => `\n  and for other devices in the network at ${url.replace('localhost', address)}`);

const address = portForDevelopment ? 'http://localhost:4200 as soon as it is built' : url;
const widthOf = (field: 'username' | 'email'): number => Math.max(...SAMPLE_USERS.map((user) => user[field].length));
const [nameWidth, emailWidth] = [widthOf('username'), widthOf('email')];
const users = SAMPLE_USERS.map(
  ({ username, email, description }) =>
    `    ${username.padEnd(nameWidth)}  ${email.padEnd(emailWidth)}  ${description}`,
);
console.log(`
  Vantor IHM runs at ${address}${otherAddresses.join('')}

  Log in with the password "${SAMPLE_PASSWORD}" as
${users.join('\n')}

  Ships that nobody has set up yet have the register numbers
    ${NEW_SHIPS.map(({ registerNumber }) => registerNumber).join(' ')}
`);
