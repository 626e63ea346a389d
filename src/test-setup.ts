// Before any test loads PouchDB, which looks for a browser's database once.
import 'fake-indexeddb/auto';

// The tests' browser lays nothing out and so can't scroll.
Element.prototype.scrollIntoView = () => undefined;

// Generous, for machines that have other things to do.
const PATIENCE = 60_000;
vi.setConfig({ testTimeout: PATIENCE, hookTimeout: PATIENCE });
const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options);
vi.waitUntil = (check, options = PATIENCE) => waitUntil(check, options);
