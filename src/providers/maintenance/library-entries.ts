import { AppConstants } from '../../models/app-constants';
import type { FileEntry } from '../../models/pictures/chosen-file';
import type { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { isASCII } from '../formats/text-checks';

const { ErrorMessage } = AppConstants;

type Text = 'name' | 'product_component_name' | 'reference';
type File = 'ihmlib_pdf' | 'ihmlib_pdf_screenshot' | 'ihmlib_image';

/** What the user says of a new document of the library: a PDF file with or without its screenshot, or a picture. */
export type LibraryEntries = Pick<IhmLibraryModel, Text> & Readonly<Record<File, FileEntry>>;

const IN_FIELDS: readonly (readonly [Text, string])[] = [
  ['name', 'type of document'],
  ['product_component_name', 'product or component name'],
  ['reference', 'reference'],
];

/** The first thing that the user has to put right; nothing when the document can be saved. */
export function mistakeIn(entries: LibraryEntries): string | undefined {
  if (!entries.name) return ErrorMessage.NAME_ERROR_MSG;
  if (!entries.reference) return ErrorMessage.REF_ERROR_MSG;
  const foreign = IN_FIELDS.find(([field]) => !isASCII(entries[field]));
  if (foreign) return `${ErrorMessage.ONLY_ENGLISH_CHARA} in ${foreign[1]}`;
  return entries.ihmlib_pdf || entries.ihmlib_image ? undefined : ErrorMessage.IMG_ERROR_MSG;
}
