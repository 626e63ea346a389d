import { readFileSync } from 'node:fs';
import { templateRows } from '../../../scripts/vscp-templates/template-rows';
import { GlobalValidators } from '../../models/global-validators';
import type { VscpTemplateRow } from '../../models/locations/vscp-template-row';
import * as inventory from './inventory-lists';
import { chkProcData, docresultData, hazardMaterialData } from './material-lists';
import { VSCPTemplateFiles, templateOf } from './ship-lists';

const SECTIONS = [
  { subSections: inventory.inventorySubDataPaints, compartments: inventory.paintsData },
  { subSections: inventory.inventorySubDataEquipment, compartments: inventory.equipmentData },
  { subSections: inventory.inventorySubDataStructure, compartments: inventory.structuresData },
];
const COMPONENTS = [...inventory.paintComponenets, ...inventory.equipmentComponents, ...inventory.structureComponents];

describe.each(Object.entries(VSCPTemplateFiles))('The VSCP template of a %s', (shipType, file) => {
  const rows: VscpTemplateRow[] = JSON.parse(readFileSync(`src/assets/VSCP_Templates/${file}`, 'utf8'));

  it('is what `npm run templates` writes', () => expect(rows).toEqual(templateRows(shipType)));

  it('puts every material below its sections, in the words of the value lists', () => {
    expect(rows[0].Location_Zone).toBe(inventory.InventoryMainSectionLov[0]);
    let section = SECTIONS[0];
    let subSection = '';
    for (const row of rows) {
      const mainSection = inventory.InventoryMainSectionLov.indexOf(row.Location_Zone);
      if (mainSection >= 0) {
        section = SECTIONS[mainSection];
        subSection = '';
      } else if (section.subSections.includes(row.Location_Zone)) {
        expect(row.Components, 'a location called like a section').toBe('');
        subSection = row.Location_Zone;
      } else {
        expect(subSection).not.toBe('');
        expect(row).toEqual({
          Location_Zone: expect.toBeOneOf([...inventory.locationZOneData]),
          Compartment_or_Equipment: expect.toBeOneOf([...section.compartments]),
          Additional_Details: expect.stringMatching(GlobalValidators.Allow_All_Regex),
          Components: expect.toBeOneOf(COMPONENTS),
          Expected_Hazardous_Materials: expect.toBeOneOf([...hazardMaterialData]),
          Document_Analysis_Result: expect.toBeOneOf([...docresultData]),
          Check_Procedure: expect.toBeOneOf([...chkProcData]),
        });
      }
    }
  });

  it('is a whole plan that names no material of a location twice', () => {
    const expected = rows.filter((row) => row.Components).map((row) => JSON.stringify(row));
    expect(expected.length).toBeGreaterThan(140);
    expect(new Set(expected).size).toBe(expected.length);
  });
});

it.each([
  ['Oil tanker / Chemical tanker', 'Oil Tanker'],
  ['Cargo / Container ship', 'Container Ship'],
  ['Refrigerated cargo ship', 'Cargo Ship'],
  ['Offshore rig', ''],
  ['', ''],
])('a ship of the type "%s" begins with the template "%s"', (shipType, expected) => {
  expect(templateOf(shipType)).toBe(expected);
});
