// Builds the application: `node scripts/build.js`. On a weak signal each file costs more than its content, so the small
// ones are joined; Angular does that when it is asked through the environment, and Rollup leaves the fewest.
import { spawnSync } from 'node:child_process';
import { renameSync } from 'node:fs';

const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1', NG_BUILD_CHUNKS_ROLLDOWN: 'false' };
const { status } = spawnSync('ng', ['build'], { env, stdio: 'inherit', shell: process.platform === 'win32' });
// Whoever receives the application has to receive the licences of its parts.
if (status === 0) renameSync('dist/3rdpartylicenses.txt', 'dist/browser/3rdpartylicenses.txt');
process.exit(status ?? 1);
