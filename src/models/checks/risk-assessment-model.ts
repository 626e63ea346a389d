/** Scores of the asbestos risk; a new record has none. */
export class RiskAssessmentModel {
  declare product_type?: number;
  declare condition?: number;
  declare surface_treatment?: number;
  declare fibre_type?: number;
  declare accessibility?: number;
  declare risk_classification?: number;
  declare risk_level_assessment?: number;
  declare cdt?: string;
}

export type RiskQuestion = 'product_type' | 'condition' | 'surface_treatment' | 'fibre_type' | 'accessibility';

/** The scores as a form holds them: "" for a question that nobody has answered. */
export type RiskAnswers = Readonly<Record<RiskQuestion, number | ''>>;
