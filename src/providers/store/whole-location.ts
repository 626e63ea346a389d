import { DocumentType } from '../../models/app-constants/document-types';
import { GeneralDetailsModel, TagImageModel } from '../../models/locations/location-sections';
import type { StoreDocument } from './document-copy';

const SECTIONS: Readonly<Record<string, object>> = {
  tag: new TagImageModel(),
  general_details: new GeneralDetailsModel(),
};

/**
 * A location may lack sections, fields or its list of materials, as other versions have left it: they count as empty. That it
 * has a place in the inventory says that it is part of the plan, so that stays as it is.
 */
export function wholeLocation(document: StoreDocument): StoreDocument {
  if (document.type !== DocumentType.LOCATION) return document;
  const parts = Object.entries(SECTIONS).flatMap(([name, empty]) => {
    const value = document[name];
    const section = typeof value === 'object' ? value : null;
    const isWhole = section && Object.keys(empty).every((field) => field in section);
    return isWhole ? [] : [[name, { ...empty, ...section }]];
  });
  if (!Array.isArray(document['expected_hazard_materials'])) parts.push(['expected_hazard_materials', []]);
  return parts.length > 0 ? { ...document, ...(Object.fromEntries(parts) as object) } : document;
}
