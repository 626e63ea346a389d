import { LabResultsData } from '../../../models/app-constants/check-results';
import { report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import type { ReportMaterialRecord } from '../report-data';
import { BuildNotes } from './build-notes';
import { inventoryCheck } from './inventory-check';
import { samplingTables } from './sampling-tables';
import { location, material, modification, picture, sample, visual } from './test-ship';

const { PENDING, CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD } = LabResultsData;
const { inventory, maintenance_manual, inventory_preview } = report_case;

/** The sample numbers in the section of what is there, then in that of what isn't. */
function numbersIn(kind: report_case, ...materials: ReportMaterialRecord[]): string[][] {
  return [true, false].map((isContained) =>
    samplingTables([location({}, ...materials)], { isContained, kind }, new BuildNotes())
      .flatMap((table) => Object.values(table).flat())
      .map((row) => row['Sample No.']),
  );
}

const change = (display_uid: string, check_result: LabResultsData, VALIDATED_DATE: string, cdt = VALIDATED_DATE) =>
  modification({ check_result, VALIDATED_DATE, cdt }, { visuals: [visual({ display_uid, check_result })] });

/** A later sample, which is still at the laboratory. */
const awaited = modification({ cdt: '2024-04-01' }, { samples: [sample({ display_uid: 'awaited' })] });

const modified = (...history: ReturnType<typeof change>[]) =>
  material({ samples: [sample({ display_uid: 'initial', result: CONTAINED })], history });

describe('the sampling tables', () => {
  it.each<[string, LabResultsData | undefined, string[][], string[][]]>([
    ['no result yet', undefined, [['s'], []], [['s'], []]],
    ['a pending result', PENDING, [['s'], []], [[], []]],
    ['contained', CONTAINED, [['s'], []], [['s'], []]],
    ['below the threshold', CONTAINED_BELOW_THRESHOLD, [[], ['s']], [['s'], []]],
    ['not contained', NON_CONTAINED, [[], ['s']], [[], ['s']]],
  ])('place %s as inventory and manual each want it', (_, result, inInventory, inManual) => {
    const record = material({ samples: [sample({ display_uid: 's', result })], history: [] });
    expect(numbersIn(inventory, record)).toEqual(inInventory);
    expect(numbersIn(maintenance_manual, record)).toEqual(inManual);
  });

  it('tell in a manual all modifications where the latest has put the material', () => {
    const [first, second] = [change('first', PCHM, '2024-01-01'), change('second', CONTAINED, '2024-02-01')];
    expect(numbersIn(maintenance_manual, modified(second, first))).toEqual([['initial', 'first', 'second'], []]);

    const gone = change('gone', NON_CONTAINED, '2024-02-01', '2024-02-02');
    expect(numbersIn(maintenance_manual, modified(gone, second))).toEqual([[], ['initial', 'second', 'gone']]);

    const foundAgain = change('found again', CONTAINED, '', '2024-03-01');
    expect(numbersIn(maintenance_manual, modified(foundAgain, gone))).toEqual([['initial', 'found again', 'gone'], []]);
  });

  it('keep in a manual what is there while a new sample is at the laboratory, whatever its owner said before', () => {
    const unsure = { ...awaited, history: { ...awaited.history, check_result: NON_CONTAINED } };
    expect(numbersIn(maintenance_manual, modified(unsure))).toEqual([['initial', 'awaited'], []]);
  });

  it('go in a live manual by the newest of what two have changed apart, as its inventory does', () => {
    const removed = change('removed', NON_CONTAINED, '', '2024-02-01');
    const later = [awaited, change('seen', CONTAINED, '2024-03-01')];
    for (const modification of later) {
      const record = modified(removed, modification);
      expect(numbersIn(maintenance_manual, record)[1]).toEqual([]);
      expect(inventoryCheck(record, report_case.maintenance_manual_preview).result).toBe(CONTAINED);
    }
  });

  it.each<[string, string[], string[], string[]]>([
    // When its samples and its visual checks were made, the standing one first; those of the inspection in January.
    ['its sample, if another sample has followed a visual check', ['2024-06', '2024-01'], ['2024-03'], ['2024-01']],
    ['the visual check, if a sample was taken later', ['2024-06'], ['2024-01'], ['2024-01']],
    ['the later of its two checks', ['2024-01-12'], ['2024-06', '2024-01-10'], ['2024-01-12']],
    ['nothing, if it had no check', ['2024-06'], ['2024-03'], []],
  ])('begin the rows of a modified material with what the inspection found: %s', (_, sampled, looked, initial) => {
    const made = (cdt: string) => ({ cdt, display_uid: cdt, is_from_modified: cdt >= '2024-02' });
    const record = material({
      samples: sampled.map((cdt) => sample({ ...made(cdt), result: CONTAINED })),
      visuals: looked.map((cdt) => visual({ ...made(cdt), check_result: CONTAINED })),
      history: [modification({ check_result: CONTAINED }, {})],
    });
    expect(numbersIn(maintenance_manual, record)).toEqual([initial, []]);
  });

  it.each<[string, report_case, ReturnType<typeof change>[], string[]]>([
    [
      'the latest validated change',
      inventory,
      [change('1', PCHM, '2024-01-01'), change('2', CONTAINED, '2024-02-01')],
      ['2'],
    ],
    [
      'nothing once it is gone',
      inventory,
      [change('1', PCHM, '2024-01-01'), change('2', NON_CONTAINED, '2024-02-01')],
      [],
    ],
    [
      'what the inspection has found, beside a new sample that is at the laboratory',
      inventory,
      [awaited],
      ['initial', 'awaited'],
    ],
    [
      'what was validated last, beside such a sample',
      inventory,
      [change('1', PCHM, '2024-01-01'), change('2', CONTAINED, '2024-02-01'), awaited],
      ['2', 'awaited'],
    ],
    ['live, the same', inventory_preview, [change('1', CONTAINED, '2024-01-01'), awaited], ['1', 'awaited']],
    [
      'live, a change without a validation',
      inventory_preview,
      [change('1', NON_CONTAINED, '2024-01-01'), change('2', CONTAINED, '', '2024-02-01')],
      ['2'],
    ],
    [
      'live, else the latest validated one',
      inventory_preview,
      [change('1', PCHM, '2024-01-01'), change('2', CONTAINED, '2024-02-01')],
      ['2'],
    ],
    [
      'live, nothing of what a client has just removed',
      inventory_preview,
      [change('1', PCHM, '2024-01-01'), change('2', NON_CONTAINED, '', '2024-02-01')],
      [],
    ],
  ])('show in an inventory %s', (_, kind, history, shown) => {
    expect(numbersIn(kind, modified(...history))[0]).toEqual(shown);
  });

  it('show with the latest change the picture on which it is marked', () => {
    const marked = (name: string) => ({ ...change(name, CONTAINED, name), tagImage: picture(name) });
    const places = [location({}, modified(marked('2024-01-01'), marked('2024-02-01')))];
    const [, others] = samplingTables(places, { isContained: true, kind: inventory }, new BuildNotes());
    expect(Object.values(others)).toMatchObject([[{ 'Sample Location': 'small-2024-02-01' }]]);
  });

  it('keep the rows of a material together, its last one marked', () => {
    const twins = ['a', 'b'].map((display_uid) => {
      const record = modified(change(`${display_uid}1`, CONTAINED, '2024-01-01'));
      return { ...record, material: { ...record.material, display_uid, material_name: 'Lead' } };
    });
    const section = { isContained: true, kind: maintenance_manual };
    const [, others] = samplingTables([location({}, ...twins)], section, new BuildNotes());
    const rows = Object.values(others)[0].map((row) => [row.hazard_id, row['Sample No.'], row.final_val]);
    expect(rows).toEqual([
      ['a', 'initial', 0],
      ['a', 'a1', 1],
      ['b', 'initial', 0],
      ['b', 'b1', 1],
    ]);
  });

  it('leave out what a client has added, until a preview shows it, and nothing that the inspection has found', () => {
    const added = (last_modification_status: MODIFICATION_HISTORY, created_by_client = true) =>
      material({
        created_by_client,
        last_modification_status,
        samples: [sample({ display_uid: 's', result: CONTAINED })],
      });
    expect(numbersIn(inventory, added(MODIFICATION_HISTORY.VALIDATED))).toEqual([[], []]);
    expect(numbersIn(inventory_preview, added(MODIFICATION_HISTORY.VALIDATED))).toEqual([['s'], []]);
    expect(numbersIn(inventory_preview, added(MODIFICATION_HISTORY.DRAFT))).toEqual([[], []]);
    expect(numbersIn(inventory_preview, added(MODIFICATION_HISTORY.DRAFT, false))).toEqual([['s'], []]);
  });
});
