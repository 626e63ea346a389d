import type { VscpTemplateRow } from '../../models/locations/vscp-template-row';
import * as inventory from '../value-lists/inventory-lists';
import type { PlannedLocation, PlannedMaterial } from './planned-location';

const SUB_SECTIONS = [
  ...inventory.inventorySubDataPaints,
  ...inventory.inventorySubDataEquipment,
  ...inventory.inventorySubDataStructure,
];

/** The locations of a template. Rows that name the same place of a sub-section are the materials of one location. */
export function planOfTemplate(rows: readonly VscpTemplateRow[]): PlannedLocation[] {
  const locations = new Map<string, PlannedLocation & { readonly materials: PlannedMaterial[] }>();
  let main_section = '';
  let sub_section = '';
  for (const row of rows) {
    const { Location_Zone: zone } = row;
    if (inventory.InventoryMainSectionLov.includes(zone)) {
      main_section = zone;
    } else if (SUB_SECTIONS.includes(zone)) {
      sub_section = zone;
    } else {
      const general_details = placeOf(row);
      const key = JSON.stringify([sub_section, general_details]);
      const location = locations.get(key) ?? {
        ihm_inventory: { main_section, sub_section },
        general_details,
        materials: [],
      };
      locations.set(key, location);
      location.materials.push(materialOf(row, location.materials.length + 1));
    }
  }
  return [...locations.values()];
}

function placeOf(row: VscpTemplateRow): PlannedLocation['general_details'] {
  return {
    deck: '',
    location_zone: row.Location_Zone,
    compartment_equipment: row.Compartment_or_Equipment,
    compartment_equipment_details: row.Additional_Details,
    components: row.Components,
  };
}

function materialOf(row: VscpTemplateRow, serial_no: number): PlannedMaterial {
  return {
    material_name: row.Expected_Hazardous_Materials,
    doc_analysis_result: row.Document_Analysis_Result,
    check_procedures: row.Check_Procedure,
    serial_no,
  };
}
