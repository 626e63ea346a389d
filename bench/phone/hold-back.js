// Lets the processes whose ids it is sent run a quarter of the time, until it is sent nothing.
import { setTimeout } from 'node:timers/promises';
import { parentPort } from 'node:worker_threads';

const SLICE = 5;

let processes = [];
parentPort.on('message', (ids) => (processes = ids));

while (processes) {
  const start = performance.now();
  await setTimeout(SLICE);
  const held = processes ?? [];
  signal(held, 'SIGSTOP');
  await setTimeout(3 * (performance.now() - start));
  signal(held, 'SIGCONT');
}
parentPort.close();

function signal(ids, name) {
  for (const id of ids) {
    try {
      process.kill(id, name);
    } catch {
      // It has ended meanwhile.
    }
  }
}
