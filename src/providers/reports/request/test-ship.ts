import { LabResultsData, LocationCheckProcedures } from '../../../models/app-constants/check-results';
import { REPORT_KEY, report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY, STATUS_HISTORY, Status } from '../../../models/app-constants/status';
import { UserRole } from '../../../models/app-constants/users';
import { ContainedConclusionModel, LabResultModel } from '../../../models/checks/lab-result-model';
import type { RiskAssessmentModel } from '../../../models/checks/risk-assessment-model';
import { SampleCheckModel } from '../../../models/checks/sample-check-model';
import { ContainedPchmModel, VisualCheckModel } from '../../../models/checks/visual-check-model';
import type { Stored } from '../../../models/document';
import { InspectionCreationModel } from '../../../models/inspections/inspection-creation-model';
import { InspectionHazmatExpertModel } from '../../../models/inspections/inspection-hazmat-expert-model';
import { InspectionLaboratoryModel } from '../../../models/inspections/inspection-laboratory-model';
import {
  Inspection_Org_DocModel,
  Inspection_Other_DocModel,
} from '../../../models/inspections/inspection-ref-doc-model';
import { InspectionReportPreparedByModel } from '../../../models/inspections/inspection-report-prepared-by-model';
import { ExpectedHazardMaterialModel } from '../../../models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../../models/locations/location-create-model';
import { HistoryClientModel } from '../../../models/maintenance/history-client-model';
import { ImageModel } from '../../../models/pictures/image-model';
import { PdfModel } from '../../../models/pictures/pdf-model';
import { ResponsiblePerson, ShipClientModel } from '../../../models/ships/ship-client-model';
import { ShipGeneralDetailsModel } from '../../../models/ships/ship-general-details-model';
import type {
  ReportHistoryRecord,
  ReportLocationRecord,
  ReportMaterialRecord,
  ReportOrder,
  ReportSample,
  ReportSourceData,
  ReportVisual,
} from '../report-data';

/** For tests: a document with some of its fields filled in; one that is set to `undefined` is missing. */
export function stored<T extends object>(Model: new () => T, fields: Partial<Stored<T>> = {}): Stored<T> {
  return Object.assign(new Model(), { channels: '' }, fields) as Stored<T>;
}

/** A picture whose files have reached the server. */
export function picture(name: string): Stored<ImageModel> {
  return stored(ImageModel, {
    filename: `${name}.jpg`,
    remote_url: `https://files/${name}`,
    remote_file_key: name,
    thumb_remote_url: `https://files/small-${name}`,
    thumb_remote_file_key: `small-${name}`,
  });
}

interface SampleFields extends Partial<Stored<SampleCheckModel>> {
  readonly result?: LabResultsData;
  readonly conclusion?: Partial<ContainedConclusionModel>;
  readonly risk?: RiskAssessmentModel;
  readonly remark?: string;
  readonly pictures?: readonly string[];
}

export function sample({ result, conclusion, risk, remark = '', pictures = [], ...check }: SampleFields): ReportSample {
  return {
    check: stored(SampleCheckModel, { cdt: '2024-01-10 09:00:00', ...check }),
    photos: pictures.map(picture),
    labResult: stored(LabResultModel, {
      check_result: result,
      contained_conclusion: Object.assign(new ContainedConclusionModel(), conclusion),
      risk_assessment: risk ?? null,
      remark_notcontained: remark,
    }),
    laboratory: stored(InspectionLaboratoryModel, { laboratory: 'Fibre Lab - 2 Quay' }),
  };
}

interface VisualFields extends Partial<Omit<Stored<VisualCheckModel>, 'contained_pchm'>> {
  readonly estimate?: Partial<ContainedPchmModel>;
  readonly pictures?: readonly string[];
}

export function visual({ estimate, pictures = [], ...check }: VisualFields): ReportVisual {
  return {
    check: stored(VisualCheckModel, {
      cdt: '2024-01-10 09:00:00',
      contained_pchm: Object.assign(new ContainedPchmModel(), estimate),
      ...check,
    }),
    photos: pictures.map(picture),
  };
}

type MaterialFields = Partial<Stored<ExpectedHazardMaterialModel>> & Partial<Omit<ReportMaterialRecord, 'material'>>;

/** A material with one check of each kind that is given, which is the standing and the initial one. */
export function material({ samples = [], visuals = [], history, ...fields }: MaterialFields): ReportMaterialRecord {
  return {
    material: stored(ExpectedHazardMaterialModel, fields),
    samples: samples.length === 1 ? [...samples, ...samples] : samples,
    visuals: visuals.length === 1 ? [...visuals, ...visuals] : visuals,
    history,
  };
}

/** Validated if it has a day of its validation. */
export function modification(
  fields: Partial<Stored<HistoryClientModel>>,
  checks: Partial<Omit<ReportHistoryRecord, 'history'>>,
): ReportHistoryRecord {
  const status = fields.VALIDATED_DATE ? { modification_status: MODIFICATION_HISTORY.VALIDATED } : {};
  return { history: stored(HistoryClientModel, { ...status, ...fields }), samples: [], visuals: [], ...checks };
}

export function location(
  fields: Partial<Stored<LocationCreateModel>>,
  ...materials: ReportMaterialRecord[]
): ReportLocationRecord {
  return { location: stored(LocationCreateModel, fields), tagImage: 'fail', oldTagImage: 'fail', materials };
}

const { CONTAINED, NON_CONTAINED, PCHM } = LabResultsData;
const { SAMPLING, VISUAL } = LocationCheckProcedures;

const GASKET = sample({
  display_uid: '7K2/AS/12',
  result: CONTAINED,
  conclusion: {
    qty_component: '0,004',
    qty_component_unit: 'KG',
    qty_hazard_material: '3',
    qty_hazard_material_unit: '% content',
    remarks: 'Brown',
    recommended_action: 'None',
  },
  risk: { accessibility: 1, risk_level_assessment: 2 },
  pictures: ['gasket', 'label'],
});

const BLANKET = visual({
  display_uid: '7K2/RCF/1',
  check_result: CONTAINED,
  estimate: { quantity: '2', q_unit: 'm2', recommended_action: 'None' },
});

const OLD_PAINT = visual({
  display_uid: '7K2/PB/2',
  check_result: PCHM,
  paint_color: 'Red',
  estimate: { quantity: 'PCHM - Quantity to be determined', q_unit: 'KG', remarks: 'Old paint' },
});

const PCB_SAMPLE = sample({ display_uid: '7K2/PCB/3', result: NON_CONTAINED, remark: 'Free of PCB' });

/** The sample of the bulkhead, before the laboratory has answered and afterwards. */
export const AT_LABORATORY = sample({
  display_uid: '7K2/CD/XXX',
  qty_component: '5',
  qty_component_unit: 'KG',
  conclusion: { qty_component: '5', qty_component_unit: 'KG' },
});
const BULKHEAD = sample({
  display_uid: '7K2/CD/4',
  result: CONTAINED,
  conclusion: { qty_component: '5', qty_component_unit: 'KG', remarks: 'Plated', recommended_action: 'None' },
});

/** What a client has found there since: half of it taken out, then more. */
const HALVED = visual({
  display_uid: '7K2/CD/20',
  check_result: CONTAINED,
  cdt: '2024-05-02 10:00:00',
  is_from_modified: true,
  estimate: { quantity: '2', q_unit: 'KG', remarks: 'Half taken out', recommended_action: 'None' },
});
const REDUCED = visual({
  display_uid: '7K2/CD/21',
  check_result: CONTAINED,
  cdt: '2024-06-25 10:00:00',
  is_from_modified: true,
  estimate: { quantity: '1', q_unit: 'KG', remarks: 'More taken out', recommended_action: 'None' },
});
const HALVING = modification(
  {
    history_status: STATUS_HISTORY.PART_REMOVED,
    check_result: CONTAINED,
    VALIDATED_DATE: '2024-06-20 12:00:00',
    soc_id: 'JOB 5',
    job_submit_cdt: '2024-06-03 08:00:00',
  },
  { visuals: [HALVED] },
);
const REDUCTION = modification(
  { history_status: STATUS_HISTORY.PART_REMOVED, check_result: CONTAINED },
  { visuals: [REDUCED] },
);

function engineRoom(history?: []): ReportLocationRecord {
  return {
    ...location(
      {
        display_uid: 'ENGINE',
        ihm_inventory: { main_section: REPORT_KEY.REPORT_KEY2, sub_section: 'Pumps' },
        general_details: {
          location_zone: 'Engine Room',
          deck: 'Deck 3',
          compartment_equipment: 'Fire pump',
          compartment_equipment_details: 'No. 2',
          components: 'Gasket',
        },
      },
      material({
        display_uid: 'M1',
        material_name: 'Asbestos',
        doc_analysis_result: 'Unknown',
        check_procedures: SAMPLING,
        samples: [GASKET],
        history,
      }),
      material({
        display_uid: 'M2',
        material_name: 'RCF',
        doc_analysis_result: 'Contained',
        check_procedures: VISUAL,
        visuals: [BLANKET],
        history,
      }),
    ),
    tagImage: picture('tag'),
  };
}

function funnel(history?: []): ReportLocationRecord {
  return location(
    {
      display_uid: 'FUNNEL',
      ihm_inventory: { main_section: REPORT_KEY.REPORT_KEY1, sub_section: 'Hull coatings' },
      general_details: {
        location_zone: 'Bridge',
        deck: 'N/A',
        compartment_equipment: 'Funnel',
        compartment_equipment_details: '',
        components: 'Paint layer',
      },
    },
    material({
      display_uid: 'M3',
      material_name: 'Lead',
      check_procedures: VISUAL,
      visuals: [OLD_PAINT],
      history,
    }),
    material({
      display_uid: 'M4',
      material_name: 'PCB',
      check_procedures: SAMPLING,
      samples: [PCB_SAMPLE],
      history,
    }),
    material({ display_uid: 'M5', material_name: 'TBT', check_procedures: SAMPLING, history }),
  );
}

function bulkhead(...cadmium: ReportMaterialRecord[]): ReportLocationRecord {
  return location(
    {
      display_uid: 'BULKHEAD',
      ihm_inventory: { main_section: REPORT_KEY.REPORT_KEY3, sub_section: 'Bulkheads' },
      general_details: {
        location_zone: 'Bridge',
        deck: 'Deck 8',
        compartment_equipment: 'Bulkhead',
        compartment_equipment_details: '',
        components: 'Bolts',
      },
    },
    ...cadmium,
  );
}

const CADMIUM = { display_uid: 'M6', material_name: 'Cadmium', check_procedures: SAMPLING } as const;

/** Its initial inspection, as the reports without and with modifications see it. */
export function initialLocations(history?: []): ReportLocationRecord[] {
  return [engineRoom(history), funnel(history), bulkhead(material({ ...CADMIUM, samples: [AT_LABORATORY], history }))];
}

/** Later, with one validated modification; a preview shows another one, which no surveyor has seen yet. */
export function maintainedLocations(isPreview: boolean): ReportLocationRecord[] {
  const cadmium = material({
    ...CADMIUM,
    samples: [BULKHEAD],
    last_modification_status: isPreview ? MODIFICATION_HISTORY.READY_FOR_ZL_SURVEY : MODIFICATION_HISTORY.VALIDATED,
    visuals: isPreview ? [REDUCED, HALVED] : [HALVED],
    history: isPreview ? [HALVING, REDUCTION] : [HALVING],
  });
  return [engineRoom([]), funnel([]), bulkhead(cadmium)];
}

/** The samples for which the client has asked an expert. */
export function sampledLocations(): ReportLocationRecord[] {
  const asked = { check_procedures: SAMPLING, last_modification_status: MODIFICATION_HISTORY.PENDING_EXPERT } as const;
  const found = sample({
    display_uid: '7K2/CD/31',
    cdt: '2024-06-25 10:00:00',
    is_from_modified: true,
    result: CONTAINED,
    conclusion: { qty_component: '4', qty_component_unit: 'KG', remarks: 'Plated' },
  });
  const free = sample({
    display_uid: '7K2/PB/30',
    cdt: '2024-06-25 10:00:00',
    is_from_modified: true,
    result: NON_CONTAINED,
    remark: 'New paint',
  });
  return [
    bulkhead(
      material({
        ...asked,
        display_uid: 'M6',
        material_name: 'Cadmium',
        last_modification_status: MODIFICATION_HISTORY.READY_TO_SEND_BACK_TO_CLIENT,
        samples: [found],
      }),
      material({ ...asked, display_uid: 'M7', material_name: 'Lead', samples: [free] }),
      material({ display_uid: 'M8', material_name: 'PCB' }),
    ),
  ];
}

export function smallShip(
  locations: readonly ReportLocationRecord[],
  inspection: Partial<Stored<InspectionCreationModel>> = {},
): ReportSourceData {
  return {
    locations,
    inspection: stored(InspectionCreationModel, {
      inspection_number: 'ABC/24/9/7K2',
      user_type: [UserRole.EXPERT],
      ...inspection,
    }),
    record: stored(ShipGeneralDetailsModel, {
      ship_name: ' MV Blue Star ',
      distinctive_n_letter: 'D5AB',
      port_of_registry: 'Oslo',
      ship_type: 'Tanker',
      gross_tonnage: '5200',
      ship_imo_no: '9876543',
      flag: ' French Flag',
      ship_builder_name: 'North Yard',
      ship_owner_name: 'Blue Lines',
      date_of_delivery: '01/02/1999',
      ship_reg_no: '4711',
      applicable_regulation: 'EU_SRR',
      useGA_PDF_preferred_for_reports: true,
    }),
    commentText: 'Sample the gaskets first.',
    shipPhoto: picture('ship'),
    plans: [picture('plan')],
    planPdf: stored(PdfModel, { remote_file_key: 'plan.pdf' }),
    client: stored(ShipClientModel, {
      contact_name: 'Ola Berg',
      address: '1 Pier',
      contact: 'ola@blue.example',
      company_name: 'Blue Lines',
      telephone_number: 4712345,
      city: 'Oslo',
      postal: '0150',
      responsible_person: Object.assign(new ResponsiblePerson(), {
        full_name: 'Eva Lind',
        position: 'Chief Officer',
        email: 'eva@blue.example',
        phone_number: '+47 99',
      }),
    }),
    clientLogo: picture('logo'),
    preparedBy: stored(InspectionReportPreparedByModel, {
      external_inspection: true,
      initials: 'Mr',
      full_name: 'Emil Holm',
      company: 'Survey House',
      address: '3 Quay',
      position: 'Expert',
      date_report: '15/01/2024',
    }),
    expertCompany: stored(InspectionHazmatExpertModel, {
      name: 'Zelmar Exploitation ',
      address: '15 Quay',
      telephone_number: '555',
      survey_period: 'January 2024',
      project_coordinator: 'Ida Moe',
      hazmat_experts: 'Emil Holm',
    }),
    laboratories: ['Fibre Lab - 2 Quay', 'Paint Lab - 4 Quay'].map((laboratory) =>
      stored(InspectionLaboratoryModel, { laboratory }),
    ),
    referenceDocuments: [
      stored(Inspection_Org_DocModel, { name: 'Plan générale', details_array: ['No. 7', 'Édition 2019'] }),
      stored(Inspection_Other_DocModel, { name: 'Log' }),
    ],
    supportingDocuments: [
      stored(PdfModel, { display_name: 'Analysis report collected samples', remote_file_key: 'analysis.pdf' }),
      stored(PdfModel, { display_name: 'Accreditation of laboratory' }),
      'fail',
      'fail',
      stored(PdfModel, { display_name: 'Paint schedule', remote_file_key: 'paint.pdf' }),
    ],
  };
}

export function orderOf(kind: report_case, source: ReportSourceData, ...roles: UserRole[]): ReportOrder {
  return { kind, source, listed: 2, revision: { last: '2', major: 1, minor: 3 }, preview: false, roles };
}

/** For a report that is made during maintenance. */
export const IN_MAINTENANCE = { status: Status.MAINTENANCE_STARTED, request_count: '2#1' };
