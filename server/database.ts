import { ClassicLevel } from 'classic-level';
import type { Account } from './accounts.ts';
import { DocumentStore, type StoredDocument } from './document-store.ts';

/** An internal user to whom the digital office has given a role that no qualification gives. */
export interface NonQualifiedUser {
  username: string;
  status: number;
  user_type_qualif: number[];
}

function openTable<T>(level: ClassicLevel, name: string) {
  return level.sublevel<string, T>(name, { valueEncoding: 'json' });
}

export type Table<T> = ReturnType<typeof openTable<T>>;

/** Everything that the server keeps, files aside. */
export interface Database {
  accounts: Table<Account>;
  nonQualifiedUsers: Table<NonQualifiedUser>;
  /** Where each device notes how far its synchronisation has come. */
  checkpoints: Table<{ readonly _rev: string }>;
  documents: DocumentStore;
  /** Known to this server alone; what it signs stays valid until the data folder is removed. */
  secret: string;
  close(): Promise<void>;
}

async function readSecret(table: Table<string>): Promise<string> {
  const secret = (await table.get('secret')) ?? crypto.randomUUID();
  await table.put('secret', secret);
  return secret;
}

export async function openDatabase(folder: string, keepsBranches = true): Promise<Database> {
  const level = new ClassicLevel(folder);
  await level.open();
  const documents = await DocumentStore.open(openTable<StoredDocument>(level, 'documents'), keepsBranches);
  return {
    accounts: openTable(level, 'accounts'),
    nonQualifiedUsers: openTable(level, 'non-qualified-users'),
    checkpoints: openTable(level, 'checkpoints'),
    documents,
    secret: await readSecret(openTable(level, 'settings')),
    close: () => level.close(),
  };
}
