import { defineConfig } from 'vitest/config';

// Some packages come with incomplete source maps, which nobody here can mend: only errors are worth a line.
export default defineConfig({ logLevel: 'error' });
