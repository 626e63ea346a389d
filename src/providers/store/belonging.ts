import { DocumentType } from '../../models/app-constants/document-types';
import type { DocumentCopy, StoreDocument } from './document-copy';

/** Where people find a document. */
interface Place {
  /** Names the document in which it is found. */
  readonly field: string;
  /** The list there that names it. */
  readonly list?: string;
}

const IN_MATERIAL: Place = { field: 'hazard_id' };

const PLACES: Readonly<Record<string, Place>> = {
  [DocumentType.I_LABORATORY]: { field: 'inspection_id', list: 'laboratories' },
  [DocumentType.EXPECTED_HAZARD]: { field: 'location_id', list: 'expected_hazard_materials' },
  [DocumentType.VISUAL_CHECK]: IN_MATERIAL,
  [DocumentType.SAMPLE_CHECK]: IN_MATERIAL,
  [DocumentType.HISTORY_CLIENT]: IN_MATERIAL,
  [DocumentType.LAB_RESULT]: { field: 'sample_check_id' },
};

/** The lists of a location or inspection that name what is found in it. */
export const LISTS = ['expected_hazard_materials', 'laboratories'] as const;

/** The document in which people find this one, and the list there that names it. */
export function placeOf(document: StoreDocument): { readonly id: string; readonly list?: string } | undefined {
  const place = Object.hasOwn(PLACES, document.type) ? PLACES[document.type] : undefined;
  const id = place && document[place.field];
  return typeof id === 'string' && id ? { id, list: place?.list } : undefined;
}

/** The documents that people find in this one, directly or in one another. */
export function foundIn(id: string, documents: DocumentCopy): StoreDocument[] {
  const found = new Map<string, StoreDocument>();
  const places = new Set([id]);
  for (const place of places) {
    for (const [type, { field }] of Object.entries(PLACES)) {
      for (const document of documents.find({ type, [field]: place }) as StoreDocument[]) {
        found.set(document._id, document);
        places.add(document._id);
      }
    }
  }
  return [...found.values()];
}

/** The document, and those that it names and that travel with it, such as its pictures. */
export function withNamed(document: StoreDocument, documents: DocumentCopy): StoreDocument[] {
  const texts = Object.values(document)
    .flat()
    .filter((value) => typeof value === 'string');
  return documents.read(new Set(texts)).filter(({ channels }) => channels === document.channels);
}

/** The ship that a document names as its owner. */
export function shipOf({ ship_id, shipid, parent_doc_id }: StoreDocument, documents: DocumentCopy) {
  const [ship] = documents.read([ship_id, shipid, parent_doc_id].map(String));
  return ship?.type === DocumentType.SHIP ? ship : undefined;
}
