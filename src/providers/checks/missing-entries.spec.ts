import { PCHM_QUANTITY, type SampleEntries, type VisualEntries } from './check-entries';
import { type CheckCircumstances, missingInSample, missingInVisual } from './missing-entries';
import { NO_ANSWERS } from './risk-assessment';

const SURVEY: CheckCircumstances = { isClient: false, mayComment: false, isPaint: false, isRiskScored: false };
const CLIENT = { ...SURVEY, isClient: true, mayComment: true };

const common = { sampleNumber: '', photo1: 'a', photo2: 'b', quantity: '1', unit: 'KG', comment: '' };
const visual: VisualEntries = {
  ...common,
  ...{ result: 'Contained', notContainedRemark: '', paint: '', fibreTypes: '', documents: '' },
  ...{ remark: 'Seen', action: 'None', risk: NO_ANSWERS },
};
const sample: SampleEntries = { ...common, qrCode: '', laboratory: 'PiCA', isExpertAsked: false };
const scored = { product_type: 1, condition: 0, surface_treatment: 0, fibre_type: 1, accessibility: 1 };
const asbestos = { ...SURVEY, isRiskScored: true };

const QUANTITY = 'Please enter valid quantity of the component';

it.each<[Partial<VisualEntries>, Partial<CheckCircumstances>, string | undefined]>([
  [{}, SURVEY, undefined],
  [{ result: '', photo1: '' }, SURVEY, 'Please select Check result!'],
  [{ result: 'Not Contained', quantity: '', unit: '', remark: '', action: '' }, SURVEY, undefined],
  [
    { result: 'Not Contained', notContainedRemark: 'Größe' },
    SURVEY,
    'Please use only english characters in remark field',
  ],
  [{ result: 'Not Contained', photo2: '' }, SURVEY, 'Please provide visual images'],
  ...['', '  ', '0', '-1', 'some', PCHM_QUANTITY].map((quantity): [object, object, string] => [
    { quantity },
    {},
    QUANTITY,
  ]),
  [{ unit: '', photo1: '' }, SURVEY, 'Please select quantity unit'],
  [{ result: 'PCHM', quantity: PCHM_QUANTITY, unit: '' }, SURVEY, undefined],
  [{ result: 'PCHM', quantity: '' }, SURVEY, QUANTITY],
  [{ result: 'PCHM', quantity: '2', unit: '' }, SURVEY, 'Please select quantity unit'],
  [{}, { isPaint: true }, 'Please enter paint color'],
  [{ remark: '', action: '' }, SURVEY, 'Please select remarks'],
  [{ action: 'Überprüfen' }, SURVEY, 'Please use only english characters in recommended action'],
  [{ remark: '', action: '' }, CLIENT, undefined],
  [{ comment: 'à voir' }, CLIENT, 'Please use only english characters in comments'],
  [{ risk: scored }, asbestos, 'Please select fibre type'],
  [{ fibreTypes: 'Chrysotile', risk: { ...scored, accessibility: '' } }, asbestos, 'Please complete Risk assessment '],
  [{ fibreTypes: 'Chrysotile', risk: scored }, asbestos, undefined],
])('refuses a visual check with %j first for this reason', (entries, circumstances, message) => {
  expect(missingInVisual({ ...visual, ...entries }, { ...SURVEY, ...circumstances })[0]?.message).toBe(message);
});

it.each<[Partial<SampleEntries>, CheckCircumstances, string | undefined]>([
  [{ quantity: '0' }, SURVEY, undefined],
  [{ quantity: ' ', laboratory: '', photo1: '' }, SURVEY, QUANTITY],
  [{ unit: '', laboratory: '' }, SURVEY, 'Please select unit'],
  [{ laboratory: '', photo1: '' }, SURVEY, 'Please select Laboratory'],
  [{ laboratory: 'Müller' }, CLIENT, 'Please use only english characters in Laboratory'],
  [{ photo1: '' }, SURVEY, 'Please provide sample images'],
  [{ isExpertAsked: true, quantity: '' }, SURVEY, QUANTITY],
  [{ isExpertAsked: true, quantity: '', unit: '', laboratory: '', photo1: '' }, CLIENT, undefined],
])('refuses a sample with %j first for this reason', (entries, circumstances, message) => {
  expect(missingInSample({ ...sample, ...entries }, circumstances)[0]?.message).toBe(message);
});
