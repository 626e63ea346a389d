import type { DocumentCopy } from './document-copy';
import { newDocumentId } from './new-document';
import { unless } from './refusals';
import type { StoreEngine } from './store-engine';

/** How many documents are kept as one text. */
const PIECE = 1000;
const HEAD = '_local/kept-copy';
/** Copies without it come from versions that passed over some changes, and over lists that were written as a text. */
const VERSION = 3;
/** A copy takes no space that records may need. */
const AMPLE_SPACE = 200 * 1024 * 1024;

interface Pieces {
  readonly name: string;
  readonly count: number;
}

/** Every change up to the sequence is in the pieces; later ones may be. */
interface Complete extends Pieces {
  readonly sequence: number;
  readonly version?: number;
}

interface Piece {
  readonly _id: string;
  readonly _rev?: string;
  readonly type: 'kept-copy';
  /** An array of documents in JSON. */
  readonly text?: string;
  readonly _deleted?: true;
}

interface Head {
  readonly _id: string;
  readonly _rev?: string;
  readonly type: 'kept-copy';
  readonly complete?: Complete;
  /** Pieces that somebody is writing, or has left behind half-way. */
  readonly begun?: Pieces;
}

export interface KeptDocuments {
  /** Each an array of documents in JSON. */
  readonly texts: readonly string[];
  readonly sequence: number;
}

/**
 * The documents as a few long texts, which are read much faster than thousands of records. They lie in the store itself,
 * and go with it.
 */
export class KeptCopy {
  constructor(private readonly store: Pick<StoreEngine, 'get' | 'put'>) {}

  /** Nothing unless all pieces are there: another window may be replacing them. */
  async read(): Promise<KeptDocuments | undefined> {
    const { complete } = await this.head();
    if (complete?.version !== VERSION) return undefined;
    const pieces = await Promise.all(idsOf(complete).map((id) => this.store.get(id)));
    const texts = pieces.flatMap((piece) => (piece ? (piece['text'] as string) : []));
    return texts.length === complete.count ? { texts, sequence: complete.sequence } : undefined;
  }

  /** Replaces the texts when a reader would have to look at many changes since; `documents` may go on changing. */
  async write(documents: DocumentCopy, sequence: number): Promise<void> {
    const ids = documents.ids.sort();
    const head = await this.head();
    const changes = sequence - (head.complete?.version === VERSION ? head.complete.sequence : 0);
    if (changes < Math.max(PIECE, ids.length / 10) || !(await hasAmpleSpace())) return;
    const begun = { name: newDocumentId(), count: Math.ceil(ids.length / PIECE) };
    const start = await this.store.put<Head>({ ...head, begun });
    if (start === 'conflict') return;
    let outdated: Pieces | undefined = begun;
    try {
      await this.remove(head.begun);
      for (const [number, _id] of idsOf(begun).entries()) {
        const piece = documents.read(ids.slice(number * PIECE, (number + 1) * PIECE));
        await this.store.put<Piece>({ _id, type: 'kept-copy', text: JSON.stringify(piece) });
      }
      const complete = { ...begun, sequence, version: VERSION };
      const end = await this.store.put<Head>({ _id: HEAD, _rev: start.rev, type: 'kept-copy', complete });
      if (end !== 'conflict') outdated = head.complete;
    } finally {
      await this.remove(outdated);
    }
  }

  private async head(): Promise<Head> {
    const stored = (await this.store.get(HEAD)) as Head | undefined;
    return stored ?? { _id: HEAD, type: 'kept-copy' };
  }

  private async remove(pieces: Pieces | undefined): Promise<void> {
    for (const id of pieces ? idsOf(pieces) : []) {
      const piece = await this.store.get(id);
      const removal: Piece = { _id: id, _rev: piece?._rev, type: 'kept-copy', _deleted: true };
      // Another window may be removing it too.
      if (piece) await this.store.put(removal).catch(unless(404, undefined));
    }
  }
}

function idsOf({ name, count }: Pieces): string[] {
  return Array.from({ length: count }, (_, number) => `${HEAD} ${name} ${number}`);
}

async function hasAmpleSpace(): Promise<boolean> {
  const { quota = Infinity, usage = 0 } = (await navigator.storage?.estimate()) ?? {};
  return quota - usage > AMPLE_SPACE;
}
