import { DocumentType } from '../../src/models/app-constants/document-types';
import { Status } from '../../src/models/app-constants/status';
import { InspectionCreationModel } from '../../src/models/inspections/inspection-creation-model';
import { InspectionHazmatExpertModel } from '../../src/models/inspections/inspection-hazmat-expert-model';
import { InspectionLaboratoryModel } from '../../src/models/inspections/inspection-laboratory-model';
import { Inspection_Org_DocModel } from '../../src/models/inspections/inspection-ref-doc-model';
import { InspectionReportPreparedByModel } from '../../src/models/inspections/inspection-report-prepared-by-model';
import { highestNumber } from '../../src/providers/checks/sample-number';
import { CompanyNameData, LabTypeData } from '../../src/providers/value-lists/company-lists';
import { type Content, document } from '../document.ts';
import { daysAgo } from './values.ts';
import { fileName, pdf } from './files.ts';
import { OWNERS, shipId } from './fleet.ts';
import { locationDocuments } from './locations.ts';
import { reportDocuments } from './reports.ts';
import { inspectionCode, inspectionId, isClosed, type SampleInspection, type Stage } from './sample-inspections.ts';
import { SAMPLE_USERS, type SampleUser } from './users.ts';

const STATUS: Record<Stage, Status> = {
  draft: Status.PENDING,
  planned: Status.PENDING,
  'on board': Status.PENDING,
  sampled: Status.PENDING,
  'at the laboratory': Status.PENDING,
  closed: Status.COMPLETED,
  maintained: Status.MAINTENANCE_STARTED,
};

const [COMPANY = { name: '', address: '' }] = CompanyNameData;
const LABORATORIES = LabTypeData.filter((laboratory) => /^(LUCION|PiCA)/.test(laboratory));

/** Documents of the ship to which an inspection refers, by kind. */
const REFERENCES = {
  'General arrangement': ['General arrangement plan rev. C'],
  'Ship specification': ['Building specification, part 2: machinery'],
  'AFS Certificate': ['AFS certificate of the last docking'],
};

export const SUPPORTING_DOCUMENTS = [
  'Analysis report collected samples',
  'Accreditation of laboratory',
  'HazMat Expert Certificate',
  'IHM Expert Company Certificate',
];

/** An inspection with as much of its content as its stage has. */
export function inspectionDocuments(inspection: SampleInspection): Content[] {
  if (inspection.stage === 'draft') return [inspectionDocument(inspection, []), reportPreparedBy(inspection)];
  const content = [...setUpDocuments(inspection), ...locationDocuments(inspection)];
  const reports = isClosed(inspection) ? reportDocuments(inspection) : [];
  return [inspectionDocument(inspection, content), reportPreparedBy(inspection), ...content, ...reports];
}

function inspectionDocument(inspection: SampleInspection, content: Content[]): Content {
  const { ship, stage, days, expert } = inspection;
  const id = inspectionId(inspection);
  const cdt = daysAgo(days);
  const idsOf = (type: string): string[] => content.filter((item) => item['type'] === type).map(({ _id }) => _id);
  const isDraft = stage === 'draft';
  return document(InspectionCreationModel, id, `INSPECTION_${id}`, {
    cdt,
    user_id: expert,
    user_type: personOf(expert).roles,
    status: STATUS[stage],
    ship_id: shipId(ship),
    general_details: `${shipId(ship)}-details`,
    client: `${shipId(ship)}-client`,
    report_prepared_by: `${id}-report-by`,
    ihm_hazmat_expert_company: idsOf(DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY).join(),
    laboratories: idsOf(DocumentType.I_LABORATORY),
    docs_ref: { org_docs_ref: idsOf(DocumentType.I_ORG_DOCS_REF), other_docs_ref: [] },
    supporting_documents: idsOf(DocumentType.PDF),
    lab_result_summary: countLabResults(content, false),
    lab_result_mod_summary: countLabResults(content, true),
    total_max_hazard_count: highestNumber(content.map(({ display_uid = '' }) => String(display_uid))),
    // One of the modifications waits for an expert.
    ...(stage === 'maintained' && { request_count: '1#0', request_completed_byexpert: false }),
    is_completed: !isDraft,
    inspection_number: isDraft
      ? ''
      : [OWNERS[ship.owner].surveyCentre, cdt.slice(0, 4), ship.imoNumber, inspectionCode(inspection)].join('/'),
  });
}

/** How many lab results are in, of how many: those of the inspection itself, or those of its modifications. */
function countLabResults(content: Content[], ofModifications: boolean): string {
  const samples = content.filter((item) => item['is_from_modified'] === ofModifications).map(({ _id }) => _id);
  const results = content.filter((item) => samples.includes(String(item['sample_check_id'])));
  return `${results.filter(({ status }) => status === Status.COMPLETED).length}/${results.length}`;
}

function personOf(username: string): SampleUser {
  const person = SAMPLE_USERS.find((user) => user.username === username);
  if (!person) throw new Error(`There is no sample user "${username}"`);
  return person;
}

function reportPreparedBy(inspection: SampleInspection): Content {
  const id = inspectionId(inspection);
  const cdt = daysAgo(inspection.days, 5);
  const person = personOf(inspection.expert);
  return document(InspectionReportPreparedByModel, `${id}-report-by`, `INSPECTION_${id}`, {
    cdt,
    inspection_id: id,
    full_name: person.fullname,
    initials: person.title,
    company: COMPANY.name,
    address: COMPANY.address,
    position: 'Hazmat expert',
    date_report: cdt.slice(0, 10).split('-').reverse().join('/'),
    connecting_dist: OWNERS[inspection.ship.owner].surveyCentre,
  });
}

function setUpDocuments(inspection: SampleInspection): Content[] {
  const id = inspectionId(inspection);
  const channel = `INSPECTION_${id}`;
  const cdt = daysAgo(inspection.days, 15);
  const owned = { inspection_id: id, cdt };
  return [
    document(InspectionHazmatExpertModel, `${id}-company`, channel, {
      ...owned,
      ...COMPANY,
      telephone_number: '+46315550100',
      survey_period: cdt.slice(0, 10),
      project_coordinator: 'Dora Lindqvist',
      hazmat_experts: personOf(inspection.expert).fullname,
    }),
    ...LABORATORIES.map((laboratory, index) =>
      document(InspectionLaboratoryModel, `${id}-laboratory-${index + 1}`, channel, { ...owned, laboratory }),
    ),
    ...Object.entries(REFERENCES).map(([name, details_array], index) =>
      document(Inspection_Org_DocModel, `${id}-reference-${index + 1}`, channel, { ...owned, name, details_array }),
    ),
    ...SUPPORTING_DOCUMENTS.map((display_name, index) =>
      pdf(`${id}-supporting-${index + 1}`, channel, fileName(display_name), {
        parent_doc_id: id,
        cdt,
        display_name,
      }),
    ),
  ];
}
