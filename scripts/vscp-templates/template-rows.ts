import { readFileSync } from 'node:fs';
import { LocationCheckProcedures } from '../../src/models/app-constants/check-results';
import type { VscpTemplateRow } from '../../src/models/locations/vscp-template-row';

const LOCATIONS = 'scripts/vscp-templates/locations.md';

/** No document of the ship has been read when its plan starts from a template. */
const DOCUMENT_ANALYSIS_RESULT = 'Unknown';

/** The tables know a ship type by its initial: cargo and container ships share theirs, and so the template. */
export function templateRows(shipType: string): VscpTemplateRow[] {
  return chapters(readFileSync(LOCATIONS, 'utf8'), '#').flatMap((mainSection) => [
    sectionRow(mainSection.title),
    ...chapters(mainSection.text, '##').flatMap((subSection) => {
      const rows = locationRows(subSection.text, shipType.charAt(0));
      return rows.length ? [sectionRow(subSection.title), ...rows] : [];
    }),
  ]);
}

function chapters(text: string, mark: string): { title: string; text: string }[] {
  const [, ...parts] = `\n${text}`.split(`\n${mark} `);
  return parts.map((part) => {
    const [title = '', ...lines] = part.split('\n');
    return { title, text: lines.join('\n') };
  });
}

function sectionRow(name: string): VscpTemplateRow {
  return {
    Location_Zone: name,
    Compartment_or_Equipment: '',
    Additional_Details: '',
    Components: '',
    Expected_Hazardous_Materials: '',
    Document_Analysis_Result: '',
    Check_Procedure: '',
  };
}

function locationRows(table: string, ship: string): VscpTemplateRow[] {
  const [, , ...lines] = table.split('\n').filter((line) => line.startsWith('|'));
  return lines.flatMap((line) => {
    const cells = line.split('|').map((cell) => cell.trim());
    const [, ships = '', zone = '', compartment = '', details = '', component = '', sampling = '', visual = ''] = cells;
    if (!ships.includes(ship)) return [];

    const location = {
      Location_Zone: zone,
      Compartment_or_Equipment: compartment,
      Additional_Details: details,
      Components: component,
    };
    const expected = (materials: string, check: LocationCheckProcedures) =>
      materials
        .split(', ')
        .filter(Boolean)
        .map((material) => ({
          ...location,
          Expected_Hazardous_Materials: material,
          Document_Analysis_Result: DOCUMENT_ANALYSIS_RESULT,
          Check_Procedure: check,
        }));
    return [
      ...expected(sampling, LocationCheckProcedures.SAMPLING),
      ...expected(visual, LocationCheckProcedures.VISUAL),
    ];
  });
}
