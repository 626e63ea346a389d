import { LAB_RESULT, LocationCheckProcedures } from '../../models/app-constants/check-results';

export const asbestos = 'Asbestos';

/** However a record writes it: its risk is assessed. */
export function isAsbestos(materialName: string): boolean {
  return materialName.toLowerCase() === asbestos.toLowerCase();
}

/** Refractory ceramic fibre: named only where a client or a flag asks for it. */
export const rcf = 'RCF';

/** The materials that a plan may name. */
export const hazardMaterialData: readonly string[] = [
  'Asbestos',
  'Cadmium',
  'Chromium',
  'HBCDD',
  'Lead',
  'Mercury',
  'ODS',
  'PBB',
  'PBDE',
  'PCB',
  'PCN',
  'PFOS',
  'Radioactive Substances',
  'SCCP',
  'TBT',
];

/** All materials in the order of the reports. */
export const hazardMaterialDataForReport: readonly string[] = [
  'Asbestos',
  'ODS',
  'PCB',
  'TBT',
  'PFOS',
  'Cadmium',
  'Chromium',
  'Mercury',
  'Lead',
  'PBB',
  'PBDE',
  'PCN',
  'Radioactive Substances',
  'SCCP',
  'HBCDD',
  'RCF',
];

/** What the documents may say about a material. */
export const docresultData: readonly string[] = ['Contained', 'Not Contained', 'Unknown'];

export const chkProcData: readonly LocationCheckProcedures[] = Object.values(LocationCheckProcedures);

export const docRefData: readonly string[] = [
  'Material declaration (MD)',
  'Ship specification',
  'General arrangement',
  'AFS Certificate',
  'Lubrication oil charts',
  'Painting schedule',
  'Insulation plan',
];

/** Results of a sample. */
export const resultData: readonly LAB_RESULT[] = [
  LAB_RESULT.PENDING,
  LAB_RESULT.CONTAINED,
  LAB_RESULT.NOT_CONTAINED,
  LAB_RESULT.CONTAINED_BELOW_THRESHOLD,
];

/** Results of a visual check. */
export const resultData_visual: readonly LAB_RESULT[] = [
  LAB_RESULT.CONTAINED,
  LAB_RESULT.NOT_CONTAINED,
  LAB_RESULT.PCHM,
];

/** Fibre types of asbestos with their scores in a risk assessment. */
export const filterTypeData: readonly { readonly name: string; readonly value: string }[] = [
  { name: 'Chrysotile', value: '1' },
  { name: 'Amosite', value: '2' },
  { name: 'Crocidolite', value: '3' },
  { name: 'Anthophylite', value: '2' },
  { name: 'Tremolite', value: '2' },
  { name: 'Actinolite', value: '2' },
];

export const recomendedAction: readonly string[] = [
  'Flag consultation recommended',
  'No immediate action required',
  'No remedial action required',
  'Listed in IHM Inventory - Until further investigated',
  'Listed in IHM Inventory - No remedial action required',
  'Restrictions to access concerned area recommended',
  'Disturbance during maintenance or operations to be avoided',
  'None',
];

export const lovPercentage = '% content';

/** Units of samples and of visual estimates. */
export const sampleUnitData: readonly string[] = ['KG', 'g', 'mg', 'm3', 'm2', 'm', 'mg/kg', 'PCS'];

/** Units of lab results. */
export const labUnitData: readonly string[] = ['KG', 'g', 'mg', 'm3', 'm2', 'm', 'mg/kg', '% content', 'PCS'];
