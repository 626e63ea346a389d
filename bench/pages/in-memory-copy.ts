import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { DocumentCopy, type StoreDocument } from '../../src/providers/store/document-copy';
import { LiveCopy } from '../../src/providers/documents/live-copy';
import { StoreConnection, openInWorker } from '../../src/providers/store/open-store';
import { compare, type Comparison } from './comparison';
import { fleet } from './fleet';

const SHIPS = 300;
const MANY = 50_000;
const FEW = 5_000;

export async function measure(): Promise<Comparison[]> {
  return [await changing(), await querying(), await reading()];
}

async function reading(): Promise<Comparison> {
  const database = new PouchDB(FOLDERS.DB_NAME);
  await database.bulkDocs(fleet(SHIPS, MANY), { new_edits: false });
  const rounds = 5;
  // The first start reads the records, and keeps them for the next ones.
  await new StoreConnection(openInWorker).request((store) => store.keepCopy());
  // A worker reads the database once: each round takes a new one.
  const connections = Array.from({ length: rounds }, () => new StoreConnection(openInWorker));
  await Promise.all(connections.map((connection) => connection.request(async () => undefined)));
  const fillCopy = () => new LiveCopy(connections.pop() ?? new StoreConnection(openInWorker)).readAll();
  const listDocuments = () => database.allDocs({ include_docs: true });
  const name = `starting with ${MANY} documents, against a bare allDocs`;
  return compare(name, 0.2, fillCopy, listDocuments, rounds);
}

async function changing(): Promise<Comparison> {
  const name = `applying changes to a copy of ${MANY} documents, against one of ${FEW}`;
  return compare(name, 2, changesOf(copyOf(MANY)), changesOf(copyOf(FEW)), 200);
}

/** Documents from all over the copy change, and after each of them another comes and goes; all as the worker sends them. */
function changesOf(copy: DocumentCopy): () => void {
  const changed = copy.all.filter((_, place) => place % (copy.size / 1000) === 0);
  const texts = changed.map((document) => JSON.stringify([document, { ...document, _id: 'new' }]));
  return () => {
    for (const text of texts) {
      for (const doc of JSON.parse(text) as StoreDocument[]) copy.handleChange({ id: doc._id, doc });
      copy.handleChange({ id: 'new', deleted: true });
    }
  };
}

async function querying(): Promise<Comparison> {
  const copy = copyOf(MANY);
  const name = `listing one inspection's materials out of ${MANY} documents, against a scan of them all`;
  const type = 'expected_hazard';
  const inspection_id = copy.find({ type })[0]?.['inspection_id'] as string;
  const scan = () =>
    copy.all.filter((document) => document.type === type && document['inspection_id'] === inspection_id);
  return compare(
    name,
    0.1,
    () => repeat(() => copy.find({ type, inspection_id })),
    () => repeat(scan),
    50,
  );
}

/** As it stands after the first queries. */
function copyOf(size: number): DocumentCopy {
  const copy = new DocumentCopy();
  for (const document of fleet(SHIPS, size)) copy.handleChange({ id: document._id, doc: document as StoreDocument });
  copy.find({ type: 'ship', inspection_id: '', hazard_id: '', location_id: '' });
  return copy;
}

/** Often enough for the browser's clock. */
function repeat(task: () => unknown): void {
  for (let round = 0; round < 100; round++) task();
}
