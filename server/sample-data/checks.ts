import { LabResultsData } from '../../src/models/app-constants/check-results';
import { Status } from '../../src/models/app-constants/status';
import { ContainedConclusionModel, LabResultModel } from '../../src/models/checks/lab-result-model';
import type { RiskAssessmentModel } from '../../src/models/checks/risk-assessment-model';
import { SampleCheckModel } from '../../src/models/checks/sample-check-model';
import { ContainedPchmModel, VisualCheckModel } from '../../src/models/checks/visual-check-model';
import { filterTypeData } from '../../src/providers/value-lists/material-lists';
import { type Content, document } from '../document.ts';
import type { PlannedMaterial } from './check-plan.ts';
import { code } from './values.ts';
import { closeUpFile, image, photoFile } from './files.ts';
import { inspectionCode, inspectionId, type SampleInspection } from './sample-inspections.ts';

/** What was found of a material, by one check. */
export interface Check extends PlannedMaterial {
  id: string;
  materialId: string;
  inspection: SampleInspection;
  /** Runs through the checks of the inspection. */
  number: number;
  cdt: string;
  photo: number;
  /** The laboratory has sent its result. */
  isAnalysed: boolean;
  isFromModified: boolean;
  /** The client has asked for an expert to take the sample. */
  requiredExpert: boolean;
  /** Nobody has taken it yet. */
  isToBeTaken: boolean;
}

/** A check with its photos and, for a sample, the result from the laboratory. */
export function checkDocuments(check: Check): Content[] {
  const inspection = inspectionId(check.inspection);
  const channel = `INSPECTION_${inspection}`;
  const owned = { parent_doc_id: inspection, cdt: check.cdt };
  return [
    ...Object.entries(photosOf(check)).map(([id, file]) => image(id, channel, file, owned)),
    ...(check.procedure === 'Visual'
      ? [visualCheck(check, channel)]
      : [sampleCheck(check, channel), labResult(check, channel)]),
  ];
}

/** The files of its photos, by the ids of their documents. */
function photosOf({ id, photo, isToBeTaken }: Check): Record<string, string> {
  return isToBeTaken ? {} : { [`${id}-close-up`]: closeUpFile(photo), [`${id}-photo`]: photoFile(photo) };
}

function commonFields(check: Check) {
  const { materialId, inspection, name, number, cdt, isFromModified } = check;
  const material = name.replace(' ', '').slice(0, 5).toUpperCase();
  return {
    cdt,
    user_id: inspection.expert,
    display_uid: `${inspectionCode(inspection)}/${material}/${number}`,
    hazard_id: materialId,
    photos: Object.keys(photosOf(check)),
    is_from_modified: isFromModified,
  };
}

function visualCheck(check: Check, channel: string): Content {
  const { result, quantity, unit, fibres = '' } = check;
  const isFound = result === LabResultsData.CONTAINED || result === LabResultsData.PCHM;
  const found = {
    quantity,
    q_unit: unit,
    remarks: 'To be handled by trained personnel only',
    recommended_action: 'Disturbance during maintenance or operations to be avoided',
    is_pchm: result === LabResultsData.PCHM,
    fibretype: fibres,
  };
  return document(VisualCheckModel, check.id, channel, {
    ...commonFields(check),
    check_result: result,
    status: Status.COMPLETED,
    fibre_type: fibres,
    contained_pchm: isFound ? found : new ContainedPchmModel(),
    ...(isFound && fibres && { riskAssessment: assessRisk(fibres, check.cdt) }),
    remark_notcontained: isFound ? '' : 'No trace of the material on board',
  });
}

function sampleCheck(check: Check, channel: string): Content {
  return document(SampleCheckModel, check.id, channel, {
    ...commonFields(check),
    laboratory: check.isToBeTaken ? '' : `${inspectionId(check.inspection)}-laboratory-1`,
    qrcode: code(`${check.id}-label`, 20),
    qty_component: check.quantity,
    qty_component_unit: check.unit,
    required_expert: check.requiredExpert,
  });
}

function labResult(check: Check, channel: string): Content {
  const { result, quantity, unit, content = '', fibres = '', paint = '', isAnalysed, cdt } = check;
  const isContained = isAnalysed && result === LabResultsData.CONTAINED;
  const conclusion = { ...new ContainedConclusionModel(), qty_component: quantity, qty_component_unit: unit };
  return document(LabResultModel, `${check.id}-result`, channel, {
    cdt,
    user_id: check.inspection.expert,
    sample_check_id: check.id,
    status: isAnalysed ? Status.COMPLETED : Status.PENDING,
    ...(isAnalysed && { check_result: result }),
    contained_conclusion: isContained
      ? {
          ...conclusion,
          qty_hazard_material: content,
          qty_hazard_material_unit: '% content',
          paint_color: paint,
          fibre_type: fibres,
          remarks: 'To be handled by trained personnel only',
          recommended_action: 'Listed in IHM Inventory - No remedial action required',
          cdt,
        }
      : conclusion,
    risk_assessment: isContained ? (fibres ? assessRisk(fibres, cdt) : {}) : null,
    remark_notcontained: isAnalysed && !isContained ? 'Below the detection limit' : '',
  });
}

/** Thermal insulation in fair condition that is opened now and then. */
function assessRisk(fibres: string, cdt: string): RiskAssessmentModel {
  const scores = filterTypeData.filter(({ name }) => fibres.includes(name)).map(({ value }) => Number(value));
  const fibre_type = Math.max(...scores);
  const risk_classification = 3 + 1 + 1 + fibre_type;
  return {
    product_type: 3,
    condition: 1,
    surface_treatment: 1,
    fibre_type,
    accessibility: 2,
    risk_classification,
    risk_level_assessment: risk_classification > 6 ? 1 : 0,
    cdt,
  };
}
