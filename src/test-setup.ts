// Before any test loads PouchDB, which looks for a browser's database once.
import 'fake-indexeddb/auto';
