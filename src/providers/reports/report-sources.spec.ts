import { report_case } from '../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { DocumentCopy, type StoreDocument } from '../store/document-copy';
import { reportParams, reportSource } from './report-sources';

const { DRAFT, PENDING_REVIEW, VALIDATED } = MODIFICATION_HISTORY;

const DOCUMENTS: Record<string, object> = {
  i: {
    type: 'inspection',
    general_details: 'd',
    laboratories: ['lab', 'gone'],
    supporting_documents: ['certificate', ''],
    docs_ref: { org_docs_ref: ['plan-ref', 'gone'], other_docs_ref: ['other-ref'] },
  },
  d: { type: 'i_general_details', ship_general_arrangements: ['plan', 'gone'], ship_photo: 'gone' },
  certificate: { type: 'pdf' },
  lab: { type: 'i_laboratory' },
  plan: { type: 'image' },
  'other-ref': { type: 'i_other_docs_ref' },
  'plan-ref': { type: 'i_org_docs_ref' },
  deserted: { type: 'location', inspection_id: 'i', ihm_inventory: {}, expected_hazard_materials: ['gone'] },
  'location-2': { type: 'location', inspection_id: 'i', ihm_inventory: {}, expected_hazard_materials: ['unchecked'] },
  'location-1': {
    type: 'location',
    inspection_id: 'i',
    ihm_inventory: {},
    expected_hazard_materials: ['m', 'gone'],
    oldtag: { image_id: 'plan' },
  },
  empty: { type: 'location', inspection_id: 'i', ihm_inventory: {}, expected_hazard_materials: [] },
  unplanned: { type: 'location', inspection_id: 'i', expected_hazard_materials: ['m'] },
  m: { type: 'expected_hazard' },
  unchecked: { type: 'expected_hazard' },
  initial: { type: 'sample_check', hazard_id: 'm', cdt: '1', laboratory: 'lab', photos: ['plan', 'gone'] },
  'result-2': { type: 'lab_result', sample_check_id: 'initial' },
  'result-1': { type: 'lab_result', sample_check_id: 'initial' },
  validated: { type: 'sample_check', hazard_id: 'm', cdt: '2', is_from_modified: true },
  'in-review': { type: 'sample_check', hazard_id: 'm', cdt: '3', is_from_modified: true },
  draft: { type: 'sample_check', hazard_id: 'm', cdt: '4', is_from_modified: true },
  h3: { type: 'history', hazard_id: 'm', sample_id: 'draft', modification_status: DRAFT },
  h2: { type: 'history', hazard_id: 'm', sample_id: 'in-review', modification_status: PENDING_REVIEW },
  h1: { type: 'history', hazard_id: 'm', sample_id: 'validated', modification_status: VALIDATED, tag_image_id: 'plan' },
};

function gather(kind: report_case, ...without: string[]) {
  const copy = new DocumentCopy();
  for (const [id, fields] of Object.entries(DOCUMENTS)) {
    if (!without.includes(id)) copy.handleChange({ id, doc: { _id: id, ...fields } as StoreDocument });
  }
  const params = reportParams(copy, 'i');
  return params && reportSource(copy, params, kind);
}

const idOf = (document: 'fail' | { _id: string } | undefined) =>
  typeof document === 'object' ? document._id : document;

describe('what a report is made from', () => {
  it('has the locations by id, and a mark in place of each document that is missing', () => {
    const source = gather(report_case.inventory);
    expect(source?.locations.map(({ location }) => location._id)).toEqual(['location-1', 'location-2']);
    expect(source?.locations.map(({ materials }) => materials.length)).toEqual([1, 1]);
    expect(source?.locations[1]).toMatchObject({ tagImage: 'fail', oldTagImage: 'fail' });
    expect(source).toMatchObject({ client: 'fail', clientLogo: 'fail', shipPhoto: 'fail', planPdf: 'fail' });
    const { plans, laboratories, referenceDocuments, supportingDocuments } = source ?? {};
    expect([plans, laboratories, referenceDocuments, supportingDocuments].map((list) => list?.map(idOf))).toEqual([
      ['plan'],
      ['lab'],
      ['plan-ref', 'other-ref'],
      ['certificate', 'fail'],
    ]);
  });

  it.each([
    ['an inventory', report_case.maintenace_inventory, ['validated', 'initial'], ['h1'], 'plan'],
    ['a live inventory', report_case.inventory_preview, ['in-review', 'initial'], ['h1', 'h2'], 'plan'],
    ['the check plan', report_case.vscp, ['validated', 'initial'], undefined, 'fail'],
    ['the additional sampling', report_case.report_additional_sample, ['draft', 'draft'], undefined, 'fail'],
  ])('shows in %s the checks that stand there, and where they were made', (_report, kind, checks, versions, oldTag) => {
    const [location] = gather(kind)?.locations ?? [];
    const [material] = location?.materials ?? [];
    expect(idOf(location?.oldTagImage)).toBe(oldTag);
    expect(material?.samples.map(({ check }) => check._id)).toEqual(checks);
    expect(material?.history?.map(({ history }) => history._id)).toEqual(versions);
  });

  it('gives every check its photos, its first result and its laboratory', () => {
    const material = gather(report_case.inventory)?.locations[0]?.materials[0];
    const [standing, initial] = material?.samples ?? [];
    expect([initial?.labResult, initial?.laboratory, ...(initial?.photos ?? [])].map(idOf)).toEqual([
      'result-1',
      'lab',
      'plan',
      'fail',
    ]);
    expect(standing).toMatchObject({ labResult: 'fail', laboratory: 'fail', photos: [] });
    expect(material?.history?.[0]).toMatchObject({ samples: [{ check: { _id: 'validated' } }], visuals: [] });
    expect(idOf(material?.history?.[0]?.tagImage)).toBe('plan');
  });

  it('is nothing without the ship, or before there is a check plan', () => {
    expect(gather(report_case.vscp, 'd')).toBeUndefined();
    expect(gather(report_case.vscp, 'location-1', 'location-2', 'empty', 'deserted')).toBeUndefined();
  });
});
