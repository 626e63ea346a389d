import { isUnnumbered, numbersGivenTwice, sampleNumbering, shownNumber } from './sample-number';

const INSPECTION = { inspection_number: 'BER/2026/9123456/K7Q' };

it.each([
  ['the first', '', 'Asbestos', [], 'K7Q/ASBES/1'],
  ['after the counter', '12', 'Radioactive Substances', [], 'K7Q/RADIO/13'],
  ['after those that the device knows', '12', 'PCB', ['K7Q/LEAD/13', 'old/014', 'K7Q/PCB/XXX', 'S-15'], 'K7Q/PCB/15'],
  ['without a material', 'none', '', [], 'K7Q/NA/1'],
])('draws a sample number: %s', (_name, total_max_hazard_count, material, taken, expected) => {
  expect(sampleNumbering({ ...INSPECTION, total_max_hazard_count }, taken)(material)).toBe(expected);
});

it('has no number to give in an inspection without one', () => {
  expect(sampleNumbering({}, [])('Asbestos')).toBe('NA/NA/001');
});

it.each([
  ['K7Q/PCB/XXX', 'K7Q/PCB/4', 'K7Q/PCB/4'],
  ['K7Q/PCB/3*', 'S-15', 'K7Q/PCB/9*'],
  ['S-15', '', 'S-15'],
  ['', 'K7Q/PCB/3*', 'K7Q/PCB/9*'],
  ['', 'S-15', 'S-15'],
])('shows "%s" beside "%s" as "%s"', (shown, other, expected) => {
  expect(shownNumber(shown, other, () => 'K7Q/PCB/9')).toBe(expected);
});

it('replaces a number at the first save unless it is final', () => {
  expect(['', 'K7Q/PCB/3*', 'K7Q/PCB/XXX', 'K7Q/PCB/3', 'S-15'].map(isUnnumbered)).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
});

it('finds the numbers that surveyors have given apart, not those that are still to be given', () => {
  const numbers = ['K7Q/PCB/1', 'K7Q/PCB/2', 'K7Q/PCB/1', '', '', 'K7Q/PCB/XXX', 'K7Q/PCB/XXX'];
  expect([...numbersGivenTwice(numbers)]).toEqual(['K7Q/PCB/1']);
});
