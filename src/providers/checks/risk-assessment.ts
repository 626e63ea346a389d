import { type RiskAnswers, RiskAssessmentModel } from '../../models/checks/risk-assessment-model';
import { betweenCommas } from '../formats/lists';
import { filterTypeData } from '../value-lists/material-lists';
import { RISK_QUESTIONS } from './risk-questions';

/** Their places are the values that records hold. */
export const RISK_LEVELS = ['LOW', 'MEDIUM', 'HIGH'] as const;

export type RiskLevel = (typeof RISK_LEVELS)[number];

export interface Risk {
  /** The sum of all scores but that of the accessibility; 0 without a fibre type. */
  readonly classification: number;
  /** Absent until the accessibility is known. */
  readonly level?: RiskLevel;
}

/** For each accessibility, the highest classification that is still low, and still medium. */
const LIMITS: Record<number, readonly [low: number, medium: number]> = { 1: [9, Infinity], 2: [6, 9], 3: [4, 6] };

export const NO_ANSWERS: RiskAnswers = {
  product_type: '',
  condition: '',
  surface_treatment: '',
  fibre_type: '',
  accessibility: '',
};

/** The risk of asbestos as it was scored so far. */
export function riskOf(answers: RiskAnswers): Risk {
  const { product_type, condition, surface_treatment, fibre_type, accessibility } = answers;
  const scores = fibre_type ? [product_type, condition, surface_treatment, fibre_type] : [];
  const classification = scores.reduce<number>((sum, score) => sum + Number(score), 0);
  const limits = LIMITS[Number(accessibility)];
  return limits ? { classification, level: levelWithin(limits, classification) } : { classification };
}

export function isScored(answers: RiskAnswers): boolean {
  return Object.values(answers).every((score) => score !== '');
}

/** What is stored of the answers. An open question leaves no trace: 0 is an answer. */
export function assessmentOf(answers: RiskAnswers): RiskAssessmentModel {
  const { classification, level = 'LOW' } = riskOf(answers);
  const given = Object.entries(answers).filter(([, score]) => score !== '');
  return Object.assign(new RiskAssessmentModel(), Object.fromEntries(given), {
    risk_classification: classification,
    risk_level_assessment: RISK_LEVELS.indexOf(level),
  });
}

/**
 * The answers that a record holds. The score of its fibre types counts for a visual check, and for a lab result where
 * the record has none of its own; without either, a visual check counts 0.
 */
export function answersOf(
  assessment: RiskAssessmentModel | null | undefined,
  fibreTypes: string,
  isVisual: boolean,
): RiskAnswers {
  const answers = Object.fromEntries(
    RISK_QUESTIONS.map(({ name, answers }) => {
      const score = Number(assessment?.[name] ?? NaN);
      return [name, answers.some((answer) => answer.score === score) ? score : ''];
    }),
  ) as RiskAnswers;
  const ofTypes = fibreScore(fibreTypes);
  const fibre_type = isVisual ? ofTypes || answers.fibre_type || 0 : answers.fibre_type || ofTypes || '';
  return { ...answers, fibre_type };
}

/** The highest score among fibre types, named with commas between; 0 when none of them is known. */
export function fibreScore(fibreTypes: string): number {
  const names = betweenCommas(fibreTypes);
  const scores = filterTypeData.filter(({ name }) => names.includes(name)).map(({ value }) => Number(value));
  return Math.max(0, ...scores);
}

function levelWithin([low, medium]: readonly [number, number], classification: number): RiskLevel {
  if (classification <= low) return 'LOW';
  return classification <= medium ? 'MEDIUM' : 'HIGH';
}
