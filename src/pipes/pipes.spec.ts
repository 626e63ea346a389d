import { DateTimeFormatPipe } from './date-time-format';
import { GroupByPipe } from './group-by';
import { LabsearchPipe } from './labsearch';
import { LocationsearchPipe } from './locationsearch';
import { SearchPipe } from './search';

const SHIPS = [
  { shipName: 'Zeta', shipRegno: 'R 17', shipIMONo: '9074729' },
  { shipName: 'xAbCy', shipRegno: '' },
  { shipName: 'alpha', shipIMONo: '9000001' },
];

describe('list filters', () => {
  it.each([
    ['abc', ['xAbCy']],
    ['r 1', ['Zeta']],
    [' ', ['Zeta']],
    ['9', ['Zeta', 'alpha']],
    ['undefined', []],
  ])('finds ships by "%s"', (text, found) => {
    expect(new SearchPipe().transform(SHIPS, text).map((ship) => ship.shipName)).toEqual(found);
  });

  it.each([
    ['engine', ['Engine room', 'Empty']],
    ['PUMP', ['Deck store', 'Empty']],
    ['nowhere', ['Empty']],
  ])('finds whole groups of locations by "%s"', (text, found) => {
    const groups = [
      { locationName: 'Engine room', locationViewModels: [{ deck: 'A' }] },
      { locationName: 'Deck store', locationViewModels: [{ components: 'Pump' }, { components: 'Rope' }] },
      { locationName: 'Empty', locationViewModels: [] },
    ];
    const result = new LocationsearchPipe().transform(groups, text);
    expect(result.map((group) => group.locationName)).toEqual(found);
    expect(result.every((group) => groups.includes(group))).toBe(true);
  });

  it('finds laboratory results by material and sample number', () => {
    const rows = [{ hazard_name: 'Asbestos', sample_displayid: 'S-1' }, { hazard_name: 'PCB' }];
    expect(new LabsearchPipe().transform(rows, 'asb')).toEqual([rows[0]]);
    expect(new LabsearchPipe().transform(rows, 's-1')).toEqual([rows[0]]);
  });

  it('hands back the very list without a search text, an empty one without a list', () => {
    expect(new SearchPipe().transform(SHIPS, '')).toBe(SHIPS);
    expect(new SearchPipe().transform(undefined, 'zeta')).toEqual([]);
  });
});

describe('DateTimeFormatPipe', () => {
  it.each([
    ['2019-05-03 10:20:30', 'DD-MM-YYYY', '03-05-2019'],
    ['2019-05-03 23:59:59', 'YYYY/MM/DD', '2019/05/03'],
    ['', 'DD-MM-YYYY', ''],
    ['soon', 'DD-MM-YYYY', ''],
  ])('writes "%s" as %s', (stamp, pattern, text) => {
    expect(new DateTimeFormatPipe().transform(stamp, pattern)).toBe(text);
  });
});

it('GroupByPipe brings together what shares a date, in the order of the dates', () => {
  const [first, second, third] = [{ id: 1 }, { id: 2 }, { id: 1 }];
  const groups = [
    { date: 'b', events: [first, second] },
    { date: 'a', events: [] },
    { date: 'b', events: [third] },
  ];
  const grouped = new GroupByPipe().transform(groups);
  expect(grouped).toEqual([
    { date: 'b', events: [first, second, third] },
    { date: 'a', events: [] },
  ]);
  expect(grouped[0]?.events[2]).toBe(third);
});
