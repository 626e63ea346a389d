import type { RiskAnswers } from '../../models/checks/risk-assessment-model';
import { NO_ANSWERS, answersOf, assessmentOf, isScored, riskOf } from './risk-assessment';

/** Product type, condition, surface treatment, fibre type and accessibility; "-" is a question left open. */
function answers(scores: string): RiskAnswers {
  const [product_type, condition, surface_treatment, fibre_type, accessibility] = [...scores].map((score) =>
    score === '-' ? '' : Number(score),
  );
  return { product_type, condition, surface_treatment, fibre_type, accessibility };
}

it.each([
  ['1001', 2, ['LOW', 'LOW', 'LOW']],
  ['1111', 4, ['LOW', 'LOW', 'LOW']],
  ['1112', 5, ['LOW', 'LOW', 'MEDIUM']],
  ['2112', 6, ['LOW', 'LOW', 'MEDIUM']],
  ['2122', 7, ['LOW', 'MEDIUM', 'HIGH']],
  ['3303', 9, ['LOW', 'MEDIUM', 'HIGH']],
  ['3331', 10, ['MEDIUM', 'HIGH', 'HIGH']],
  ['3333', 12, ['MEDIUM', 'HIGH', 'HIGH']],
])('sums %s up to %i, and rates it by how often people come there', (scores, classification, levels) => {
  const risks = [1, 2, 3].map((accessibility) => riskOf(answers(scores + accessibility)));
  expect(risks).toEqual(levels.map((level) => ({ classification, level })));
});

it.each([
  ['-----', { classification: 0 }, { risk_classification: 0, risk_level_assessment: 0 }],
  ['33---', { classification: 0 }, { product_type: 3, condition: 3, risk_classification: 0, risk_level_assessment: 0 }],
  ['--3-3', { classification: 0, level: 'LOW' }, { surface_treatment: 3, accessibility: 3, risk_classification: 0 }],
  ['-0-31', { classification: 3, level: 'LOW' }, { condition: 0, fibre_type: 3, accessibility: 1 }],
])('rates and stores what is known so far of %s', (scores, risk, stored) => {
  expect(riskOf(answers(scores))).toEqual(risk);
  expect(assessmentOf(answers(scores))).toMatchObject(stored);
  expect(Object.values(assessmentOf(answers(scores)))).not.toContain('');
  expect(isScored(answers(scores))).toBe(false);
});

describe('Stored scores', () => {
  const stored = { product_type: 1, condition: 0, surface_treatment: 0, fibre_type: 1, accessibility: 2 };

  it('are answers again, 0 among them', () => {
    expect(answersOf(stored, 'Chrysotile', false)).toEqual(stored);
    expect(isScored(answersOf(stored, 'Chrysotile', true))).toBe(true);
    const unanswered = { product_type: 0, condition: -1, surface_treatment: -1, accessibility: 0 };
    expect(answersOf(unanswered, '', false)).toEqual(NO_ANSWERS);
    expect(answersOf(null, '', false)).toEqual(NO_ANSWERS);
  });

  it.each([
    ['Chrysotile, Crocidolite', 1, 3, 1],
    ['Amosite,Tremolite ', undefined, 2, 2],
    ['Wool', 2, 2, 2],
    ['amosite', 7, 0, ''],
    ['', undefined, 0, ''],
  ])('of the fibres "%s" with %s count %s in a visual check, %s in a lab result', (types, fibre_type, visual, lab) => {
    expect([true, false].map((isVisual) => answersOf({ fibre_type }, types, isVisual).fibre_type)).toEqual([
      visual,
      lab,
    ]);
  });
});
