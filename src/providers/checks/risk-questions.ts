import { AppConstants } from '../../models/app-constants';
import type { RiskQuestion } from '../../models/checks/risk-assessment-model';
import { filterTypeData } from '../value-lists/material-lists';

const { ONBOARDCHECK_TXT } = AppConstants;

/** A question of the asbestos risk assessment, with all its answers. */
export interface RiskQuestionText {
  readonly name: RiskQuestion;
  /** By which the dialog that explains the answers knows it. */
  readonly help: string;
  readonly label: string;
  readonly answers: readonly { readonly score: number; readonly meaning: string }[];
}

export const RISK_QUESTIONS: readonly RiskQuestionText[] = [
  {
    name: 'product_type',
    help: 'product',
    label: 'Product type',
    answers: [
      {
        score: 1,
        meaning:
          'Asbestos-reinforced composites (plastics, resins, mastics, roofing felts, vinyl floor tiles, semi-rigid paints or decorative finishes, asbestos cement etc.).',
      },
      {
        score: 2,
        meaning:
          'Asbestos insulating board, millboards, other low-density insulation boards, asbestos textiles, gaskets, ropes and woven textiles, asbestos paper and felt.',
      },
      {
        score: 3,
        meaning:
          'Thermal insulation (e.g. pipe and boiler lagging), sprayed asbestos, loose asbestos, asbestos mattresses and packing.',
      },
    ],
  },
  {
    name: 'condition',
    help: 'cnditin',
    label: 'Condition',
    answers: [
      { score: 0, meaning: 'Good condition: no visible damage.' },
      { score: 1, meaning: 'Low damage: a few scratches or surface marks; broken edges on boards, tiles etc.' },
      {
        score: 2,
        meaning:
          'Medium damage: significant breakage of materials or several small areas where material has been damaged revealing loose asbestos fibres.',
      },
      {
        score: 3,
        meaning: 'High damage or delamination of material, sprays and thermal insulation/ Visible asbestos debris.',
      },
    ],
  },
  {
    name: 'surface_treatment',
    help: 'surfce',
    label: 'Surface treatment',
    answers: [
      { score: 0, meaning: 'Composite materials containing asbestos: reinforced plastics, resins, vinyl tiles.' },
      {
        score: 1,
        meaning:
          'Enclosed sprays and lagging, AIB (with exposed face painted or encapsulated), asbestos cement sheets etc.',
      },
      { score: 2, meaning: 'Unsealed AIB, or encapsulated lagging and sprays.' },
      { score: 3, meaning: 'Unsealed lagging and sprays.' },
    ],
  },
  {
    name: 'fibre_type',
    help: 'fibr',
    label: ONBOARDCHECK_TXT.TXT_FIBRE_TYP,
    answers: [
      { score: 1, meaning: 'Chrysotile (white asbestos).' },
      { score: 2, meaning: 'Amphibole asbestos excluding crocidolite (blue asbestos).' },
      { score: 3, meaning: 'Crocidolite (blue asbestos).' },
    ],
  },
  {
    name: 'accessibility',
    help: 'accebity',
    label: 'Accessibility',
    answers: [
      {
        score: 1,
        meaning:
          'Normally inaccessible or occasionally accessed: the ACM will not be accessed or is unlikely to be disturbed.',
      },
      { score: 2, meaning: 'Periodically accessed: the ACM is likely to be disturbed occasionally.' },
      { score: 3, meaning: 'Frequently accessed: the ACM is routinely and easily disturbed.' },
    ],
  },
];

export const FIBRE_TYPES: readonly string[] = filterTypeData.map(({ name }) => name);
