import { Injectable } from '@angular/core';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { newDocumentId } from '../store/new-document';

const STORE = 'values';

/** A chosen file in its compartment: its contents lie beside the drawers, by id. Former versions have put them in here. */
interface FiledFile {
  readonly name: string;
  readonly content?: string | Blob;
  readonly thumbnail?: string | Blob;
}

/**
 * Holds values of any kind on the device, chosen files among them, in drawers of several compartments. In a drawer's name,
 * the parts that are told apart stand side by side. A photo takes its space once, however many compartments it is copied to.
 */
@Injectable({ providedIn: 'root' })
export class Drawers {
  private database?: Promise<IDBDatabase>;
  private readonly ids = new WeakMap<Blob, string>();
  /** Those that were read, by id. */
  private readonly contents = new Map<string, Promise<Blob>>();

  /** What lies in the drawer, by compartment. A file that can't be read any more keeps nothing else back. */
  async read(drawer: readonly string[]): Promise<Record<string, unknown>> {
    const store = await this.open('readonly');
    const [keys, values] = await Promise.all([
      done(store.getAllKeys(allOf(drawer))),
      done<unknown[]>(store.getAll(allOf(drawer))),
    ]);
    const entries = keys.map(async (key, index) => [(key as string[]).at(-1), await this.takeOut(values[index])]);
    const found = await Promise.allSettled(entries);
    return Object.fromEntries(found.flatMap((entry) => (entry.status === 'fulfilled' ? [entry.value] : [])));
  }

  /** Puts each value into its compartment, and empties that of an absent one. */
  async put(drawer: readonly string[], values: Readonly<Record<string, unknown>>): Promise<void> {
    const store = await this.open('readwrite');
    const changes = Object.entries(values).map(async ([compartment, value]) => {
      const key = [...drawer, compartment];
      if (value === undefined) return done(store.delete(key));
      return done(store.put(value instanceof ChosenFile ? await this.file(value, store) : value, key));
    });
    await Promise.all(changes);
    if (Object.values(values).includes(undefined)) await this.dropContents();
  }

  async empty(drawer: readonly string[]): Promise<void> {
    const store = await this.open('readwrite');
    await done(store.delete(allOf(drawer)));
    await this.dropContents();
  }

  private async file({ name, content, thumbnail }: ChosenFile, store: IDBObjectStore): Promise<FiledFile> {
    return { name, content: await this.keep(content, store), thumbnail: await this.keep(thumbnail, store) };
  }

  /** In the transaction that names it: so nobody takes it for one that isn't needed any more. */
  private async keep(content: Blob | undefined, store: IDBObjectStore): Promise<string | undefined> {
    if (!content) return undefined;
    const id = this.ids.get(content) ?? newDocumentId();
    this.ids.set(content, id);
    if ((await done(store.count(id))) === 0) await done(store.put(content, id));
    return id;
  }

  private async takeOut(value: unknown): Promise<unknown> {
    if (!isFile(value)) return value;
    return new ChosenFile(value.name, await this.contentOf(value.content), await this.contentOf(value.thumbnail));
  }

  private async contentOf(filed: string | Blob | undefined): Promise<Blob | undefined> {
    if (!filed) return undefined;
    if (filed instanceof Blob) return inMemory(filed);
    const content = this.contents.get(filed) ?? this.readContent(filed);
    this.contents.set(filed, content);
    // Whoever asks for it later may have more luck.
    content.catch(() => this.contents.delete(filed));
    return content;
  }

  private async readContent(id: string): Promise<Blob> {
    const store = await this.open('readonly');
    const content = await inMemory(await done<Blob>(store.get(id)));
    this.ids.set(content, id);
    return content;
  }

  /** Removes the contents that no compartment names any more, whichever tab has filled it. */
  private async dropContents(): Promise<void> {
    const store = await this.open('readwrite');
    const ids = (await done(store.getAllKeys(CONTENTS))) as string[];
    if (ids.length === 0) return;
    const files = (await done<unknown[]>(store.getAll(COMPARTMENTS))).filter(isFile);
    const named = new Set(files.flatMap(({ content, thumbnail }) => [content, thumbnail]));
    const dropped = ids.filter((id) => !named.has(id));
    await Promise.all(dropped.map((id) => done(store.delete(id))));
    for (const id of dropped) this.contents.delete(id);
  }

  private async open(mode: IDBTransactionMode): Promise<IDBObjectStore> {
    this.database ??= openDatabase();
    return (await this.database).transaction(STORE, mode).objectStore(STORE);
  }
}

function openDatabase(): Promise<IDBDatabase> {
  const opening = indexedDB.open('drawers');
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
  return done(opening);
}

// Compartments are named by arrays, which sort behind every text.
const COMPARTMENTS = IDBKeyRange.lowerBound([]);
const CONTENTS = IDBKeyRange.upperBound([], true);

function allOf(drawer: readonly string[]): IDBKeyRange {
  return IDBKeyRange.bound([...drawer], [...drawer, []]);
}

function isFile(value: unknown): value is FiledFile {
  return value instanceof Object && 'content' in value && 'thumbnail' in value;
}

/** Safari can't read a file from the device any more once its place is written or emptied. */
async function inMemory(file: Blob): Promise<Blob> {
  return new Blob([await file.arrayBuffer()], { type: file.type });
}

function done<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The device has refused the request.'));
  });
}
