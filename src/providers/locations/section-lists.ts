import { REPORT_KEY } from '../../models/app-constants/reports';
import type { IHMInventoryModel } from '../../models/locations/location-sections';
import * as inventory from '../value-lists/inventory-lists';

/** What there is to choose from in one main section of the inventory. */
interface SectionLists {
  readonly subSections: readonly string[];
  /** What the section's compartments are called. */
  readonly name: string;
  readonly compartments: readonly string[];
  readonly components: readonly string[];
}

const LISTS: Readonly<Record<string, SectionLists>> = {
  [REPORT_KEY.REPORT_KEY1]: {
    subSections: inventory.inventorySubDataPaints,
    name: 'Selected paint systems',
    compartments: inventory.paintsData,
    components: inventory.paintComponenets,
  },
  [REPORT_KEY.REPORT_KEY2]: {
    subSections: inventory.inventorySubDataEquipment,
    name: 'Selected equipments',
    compartments: inventory.equipmentData,
    components: inventory.equipmentComponents,
  },
  [REPORT_KEY.REPORT_KEY3]: {
    subSections: inventory.inventorySubDataStructure,
    name: 'Selected structures or compartments',
    compartments: inventory.structuresData,
    components: inventory.structureComponents,
  },
};

const NO_SECTION: SectionLists = { subSections: [], name: 'Compartment / Equipment', compartments: [], components: [] };

export function listsOfSection(mainSection: string): SectionLists {
  return LISTS[mainSection] ?? NO_SECTION;
}

/** The outside of the hull lies on no deck. */
export function liesOnDeck({ sub_section }: IHMInventoryModel): boolean {
  return sub_section !== inventory.hullCoatings;
}
