import { LabResultsData } from '../../../models/app-constants/check-results';
import { REPORT_KEY, report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import type { ReportMaterialRecord } from '../report-data';
import { inventoryTables } from './inventory-tables';
import { hazmatPerLocation } from './material-counts';
import { location, material, modification, sample, visual } from './test-ship';

const { PENDING, CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD } = LabResultsData;
const {
  DEFAULT,
  DELETED,
  DRAFT,
  DECLINED,
  READY_FOR_ZL_SURVEY,
  VALIDATED,
  PENDING_LAB_RESULT_BY_CLIENT: AT_LABORATORY,
} = MODIFICATION_HISTORY;
const { inventory, inventory_preview } = report_case;

const inSection = (main_section: string, ...materials: ReportMaterialRecord[]) =>
  location({ ihm_inventory: { main_section, sub_section: '' } }, ...materials);

function inInventory(record: ReportMaterialRecord, kind = inventory, isOngoing = false) {
  const places = [inSection(REPORT_KEY.REPORT_KEY1, record)];
  const rows = inventoryTables(places, kind, isOngoing).flatMap((table) => Object.values(table).flat());
  return { isListed: rows.length > 0, isCounted: hazmatPerLocation(places, kind).length > 0 };
}

const LISTED = { isListed: true, isCounted: true };
const COUNTED = { isListed: false, isCounted: true };
const OUT = { isListed: false, isCounted: false };

describe('the inventory', () => {
  it.each([
    [undefined, COUNTED],
    [PENDING, COUNTED],
    [CONTAINED, LISTED],
    [NON_CONTAINED, OUT],
    [CONTAINED_BELOW_THRESHOLD, OUT],
  ])('lists and counts a sample by its result: %s', (result, expected) => {
    expect(inInventory(material({ material_name: 'PCB', samples: [sample({ result })] }))).toEqual(expected);
  });

  it.each<[string, MODIFICATION_HISTORY, boolean, report_case, object]>([
    ['a draft', DRAFT, false, inventory, OUT],
    ['not modified', DEFAULT, false, inventory, { isListed: true, isCounted: false }],
    ['declined', DECLINED, true, inventory, LISTED],
    ['validated', VALIDATED, true, inventory, LISTED],
    ['validated, and changed again since', READY_FOR_ZL_SURVEY, true, inventory, LISTED],
    ['validated, and a later change taken back', DELETED, true, inventory, LISTED],
    ['at the laboratory', AT_LABORATORY, false, inventory, COUNTED],
    ['at the laboratory, live', AT_LABORATORY, false, inventory_preview, LISTED],
  ])('takes what a client has added: %s', (_, last_modification_status, wasValidated, kind, expected) => {
    const visuals = [visual({ check_result: PCHM })];
    const history = wasValidated ? [modification({ modification_status: VALIDATED }, {})] : [];
    const fields = { material_name: 'PCB', created_by_client: true, last_modification_status };
    expect(inInventory(material({ ...fields, visuals, history }), kind)).toEqual(expected);
  });

  it('counts a client’s draft that has both checks by the later one', () => {
    const draft = { material_name: 'PCB', created_by_client: true, last_modification_status: DRAFT };
    const visuals = [visual({ check_result: NON_CONTAINED, cdt: '10:00:00' })];
    const samples = (cdt: string) => [sample({ result: CONTAINED, cdt })];
    expect(inInventory(material({ ...draft, visuals, samples: samples('10:00:01') }))).toEqual(COUNTED);
    expect(inInventory(material({ ...draft, visuals, samples: samples('10:00:00') }))).toEqual(OUT);
  });

  it.each([
    ['the initial check without a modification', inventory, false, 'initial'],
    ['the standing one after a modification', inventory, true, 'standing'],
    ['the standing one live, where the initial one has found something', inventory_preview, false, 'standing'],
  ])('shows %s', (_, kind, isModified, expected) => {
    const samples = ['standing', 'initial'].map((display_uid) => sample({ display_uid, result: CONTAINED }));
    const history = isModified ? [modification({ VALIDATED_DATE: '2' }, { samples: samples.slice(0, 1) })] : [];
    const places = [inSection(REPORT_KEY.REPORT_KEY1, material({ samples, history }))];
    const [paints] = inventoryTables(places, kind, false);
    expect(Object.values(paints)[0]).toMatchObject([{ 'Sample No.': expected }]);
  });

  it.each([
    ['keeps what is there', CONTAINED, undefined, true, ['initial']],
    ['keeps what a modification has left', CONTAINED, CONTAINED, true, ['modified']],
    ['only counts what is gone', CONTAINED, NON_CONTAINED, true, []],
    ['only counts what was never there', NON_CONTAINED, undefined, true, []],
    ['only counts what no surveyor has found', CONTAINED, undefined, false, []],
  ])('%s while a client’s new sample is at the laboratory', (_, initial, modified, isSurveyed, shown) => {
    const first = sample({ display_uid: 'initial', cdt: '1', result: initial, is_from_modified: !isSurveyed });
    const second = sample({ display_uid: 'modified', cdt: '2', result: modified, is_from_modified: true });
    const awaited = sample({ display_uid: 'awaited', cdt: '3', is_from_modified: true });
    const history = [
      modification({}, { samples: [awaited] }),
      modification({ VALIDATED_DATE: '2' }, { samples: [second] }),
    ];
    const pcb = material({ material_name: 'PCB', samples: [awaited, first], history });
    const places = [inSection(REPORT_KEY.REPORT_KEY1, pcb)];
    const [paints] = inventoryTables(places, inventory, false) as Record<string, Record<string, unknown>[]>[];
    expect(Object.values(paints)[0].map((row) => row['Sample No.'])).toEqual(shown);
    expect(hazmatPerLocation(places, inventory)).toHaveLength(1);
  });

  it('numbers each table for itself, and leaves only the count without names that it doesn’t know', () => {
    const pcb = material({ material_name: 'PCB', visuals: [visual({ check_result: CONTAINED })] });
    const unknown = material({ material_name: 'Asbestos rope', visuals: [visual({ check_result: CONTAINED })] });
    const places = [
      inSection(REPORT_KEY.REPORT_KEY2, pcb),
      inSection(REPORT_KEY.REPORT_KEY1, unknown),
      inSection('Paints and coating systems', pcb),
      inSection(REPORT_KEY.REPORT_KEY2, unknown, pcb),
    ];
    const tables = inventoryTables(places, inventory, true) as Record<string, Record<string, unknown>[]>[];
    const rows = tables.map((table) => Object.values(table)[0].map((row) => [row['No.'], row['Hazardous Materials']]));
    expect(rows).toEqual([
      [[1, 'Asbestos rope']],
      [
        [1, 'PCB'],
        [2, 'Asbestos rope'],
        [3, 'PCB'],
      ],
      [],
    ]);
    expect(hazmatPerLocation(places, inventory)).toMatchObject([{ sub_sections: [{ PCB: 3, Asbestos: 0 }] }]);
  });
});
