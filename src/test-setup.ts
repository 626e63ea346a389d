// Before any test loads PouchDB, which looks for a browser's database once.
import 'fake-indexeddb/auto';

// The tests' browser lays nothing out and so can't scroll.
Element.prototype.scrollIntoView = () => undefined;

// Generous, for machines that have other things to do.
vi.setConfig({ testTimeout: 60_000 });
