import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Check } from '../checks/check-versions';
import { shownCheck } from './shown-check';

const SCORES = { product_type: 3, condition: 0, surface_treatment: 2, fibre_type: 1, accessibility: 2 };
const ASBESTOS = { material_name: 'ASBESTOS', created_by_client: false };
const CONCLUSION = {
  qty_component: '12',
  qty_component_unit: 'KG',
  qty_hazard_material: '35',
  qty_hazard_material_unit: '% content',
  fibre_type: 'Chrysotile',
  remarks: 'Fixed with screws',
  supportingDocs: 'Analysis report',
};

const visual = (check_result: number, fields = {}) =>
  ({
    type: 'visual_check',
    check_result,
    paint_color: 'Red',
    contained_pchm: { quantity: '2', q_unit: 'm2', remarks: 'Painted', fibretype: 'Amosite' },
    riskAssessment: SCORES,
    comments_visual: 'Seen twice',
    remark_notcontained: 'Mineral wool',
    ...fields,
  }) as Check;

it.each([
  [1, ['Red', '2 m2', 'Painted', 'Amosite', 'Seen twice'], true],
  [3, ['2 m2', 'Seen twice'], true],
  [2, ['Mineral wool', 'Seen twice'], false],
  ['', ['Seen twice'], false],
] as [number, string[], boolean][])('shows of a visual check with result %o: %o', (result, values, hasRisk) => {
  const shown = shownCheck(visual(result), ASBESTOS, { laboratory: '' }, 'Denied');
  expect(shown.details.map(([, value]) => value)).toEqual(values);
  expect(shown.risk).toEqual(hasRisk ? SCORES : undefined);
});

it('shows no quantity that is yet to be determined, and the surveyor’s comment where there is no other', () => {
  const contained_pchm = { quantity: 'PCHM - Quantity to be determined', q_unit: '' };
  const check = visual(3, { contained_pchm, comments_visual: '' });
  const { details, risk } = shownCheck(check, { ...ASBESTOS, created_by_client: true }, { laboratory: '' }, 'Denied');
  expect(details).toEqual([['Comment', 'Denied']]);
  expect(risk).toBeUndefined();
});

it.each([
  [undefined, -1, []],
  [{ check_result: 2, remark_notcontained: 'Below 0.1%' }, 2, ['Below 0.1%']],
  [
    { check_result: '1', contained_conclusion: CONCLUSION, risk_assessment: SCORES },
    1,
    ['12 KG', '35 % content', 'Nordlab', 'Fixed with screws', 'Chrysotile', 'Analysis report'],
  ],
])('shows of a sample with the lab result %o', (labResult, result, values) => {
  const analysis = { labResult: labResult as LabResultModel | undefined, laboratory: 'Nordlab' };
  const shown = shownCheck({ type: 'sample_check' } as Check, ASBESTOS, analysis, '');
  expect([shown.result, shown.details.map(([, value]) => value)]).toEqual([result, values]);
});
