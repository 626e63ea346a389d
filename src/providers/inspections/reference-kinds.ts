/** A kind of ship document that is used for reference. */
interface ReferenceKind {
  readonly label: string;
  /** By which its documents are known: their names hold it, whatever version has written them. */
  readonly word: string;
  /** The name that its document gets, where that isn't the label. */
  readonly name?: string;
  /** The same in an inspection that is being created. */
  readonly firstName?: string;
}

/** In the order in which they are offered. */
export const REFERENCE_KINDS: readonly ReferenceKind[] = [
  { label: 'Material declaration (MD)', word: 'Material', name: 'Material declaration  (MD)' },
  { label: 'REACH Declaration (RD)', word: 'REACH', firstName: 'REACH declaration (RD)' },
  { label: 'Ship specification', word: 'specification' },
  { label: 'General arrangement', word: 'General' },
  { label: 'Machinery arrangement and equipment list', word: 'Machinery' },
  { label: 'Piping arrangement', word: 'Piping' },
  { label: 'Accommodation plan', word: 'Accommodation' },
  { label: 'Fire control and safety', word: 'Fire' },
  { label: 'AFS Certificate', word: 'AFS' },
  { label: 'IAPP Supplement', word: 'IAPP' },
  { label: 'Ships certificates and related manuals', word: 'certificates' },
  { label: 'Lubrication oil charts', word: 'Lubrication' },
  { label: 'Painting schedule', word: 'Painting' },
  { label: 'Insulation plan', word: 'Insulation' },
  { label: 'Information from sister ships', word: 'Information' },
];

/** The place of a document's kind in that order, -1 for none. */
export function kindOf(documentName: string): number {
  return REFERENCE_KINDS.findIndex(({ word }) => documentName.includes(word));
}

export function nameOfKind(kind: number, isNewInspection: boolean): string {
  const { label = '', name = label, firstName = name } = REFERENCE_KINDS[kind] ?? {};
  return isNewInspection ? firstName : name;
}
