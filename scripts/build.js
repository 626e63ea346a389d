// Builds the application: `node scripts/build.js`. On a weak signal each file costs more than its content, so the small
// ones are joined; Angular does that when it is asked through the environment, and Rollup leaves the fewest.
import { spawnSync } from 'node:child_process';

const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1', NG_BUILD_CHUNKS_ROLLDOWN: 'false' };
const { status } = spawnSync('ng', ['build'], { env, stdio: 'inherit', shell: process.platform === 'win32' });
process.exit(status ?? 1);
