import {
  type SampleEntries,
  type VisualEntries,
  sampleEntriesOf,
  sampleFieldsOf,
  visualEntriesOf,
  visualFieldsOf,
} from './check-entries';

it('brings back all that was entered when a check opens again', () => {
  const common = { sampleNumber: '8ag/ASBES/1', photo1: '', photo2: '', quantity: '12', unit: 'KG', comment: 'Aft' };
  const visual: VisualEntries = {
    ...common,
    ...{ result: 'Contained', notContainedRemark: 'Wool', paint: 'Red', fibreTypes: 'Amosite', documents: 'Plan' },
    ...{ remark: 'Seen', action: 'Seal it' },
    risk: { product_type: 1, condition: 0, surface_treatment: 2, fibre_type: 2, accessibility: 3 },
  };
  const sample: SampleEntries = { ...common, qrCode: 'QR1', laboratory: 'PiCA', isExpertAsked: true };

  expect(visualEntriesOf(visualFieldsOf(visual, true), 'Plan')).toEqual(visual);
  expect(sampleEntriesOf(sampleFieldsOf(sample, 'laboratory-1'), 'PiCA')).toEqual(sample);
});
