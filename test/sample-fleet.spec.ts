// Compiles Angular's forms as they are loaded.
import '@angular/compiler';
import { expect, test } from '@playwright/test';
import { inspectionDocuments } from '../server/sample-data/inspections.ts';
import { SAMPLE_INSPECTIONS } from '../server/sample-data/sample-inspections.ts';
import { DocumentType } from '../src/models/app-constants/document-types';
import { Status } from '../src/models/app-constants/status';
import { labResultForm, missingIn, openForm } from '../src/pages/checks/lab-result-form';
import { sampleEntriesOf, visualEntriesOf } from '../src/providers/checks/check-entries';
import { entriesOf } from '../src/providers/checks/lab-result-entries';
import { missingInSample, missingInVisual } from '../src/providers/checks/missing-entries';
import { answersOf } from '../src/providers/checks/risk-assessment';
import { whatMayBeDone } from '../src/providers/rights/inspection-rights';
import { DocumentCopy } from '../src/providers/store/document-copy';
import { paints } from '../src/providers/value-lists/inventory-lists';
import { isAsbestos } from '../src/providers/value-lists/material-lists';

const { EXPECTED_HAZARD, I_LABORATORY, IMAGE, LAB_RESULT, LOCATION, SAMPLE_CHECK, VISUAL_CHECK } = DocumentType;

const fleet = new DocumentCopy();
fleet.takeText(JSON.stringify(SAMPLE_INSPECTIONS.flatMap(inspectionDocuments)));

/** What decides which entries a check of the material needs. */
function circumstancesOf(materialId = '') {
  const material = fleet.get(materialId, EXPECTED_HAZARD);
  const section = fleet.get(material?.location_id ?? '', LOCATION)?.ihm_inventory?.main_section;
  const isRiskScored = isAsbestos(material?.material_name ?? '');
  return { material, at: { isClient: false, mayComment: true, isPaint: section === paints, isRiskScored } };
}

test('the checks of the sample fleet lack nothing that their forms ask for', () => {
  const checks = [...fleet.find({ type: VISUAL_CHECK }), ...fleet.find({ type: SAMPLE_CHECK })];
  const lacking = checks.flatMap((check) => {
    const { material, at } = circumstancesOf(check.hazard_id);
    if (material?.status !== Status.COMPLETED) return [];
    const missing =
      check.type === VISUAL_CHECK
        ? missingInVisual(visualEntriesOf(check, material.doc_ref), at)
        : missingInSample(sampleEntriesOf(check, fleet.get(check.laboratory, I_LABORATORY)?.laboratory), at);
    const lostPhotos = check.photos.filter((id) => !fleet.get(id, IMAGE));
    return [...missing.map(({ name }) => name), ...lostPhotos].map((name) => `${check._id}: ${name}`);
  });
  expect(checks.length).toBeGreaterThan(0);
  expect(lacking).toEqual([]);
});

test('nor do the results of its laboratories', () => {
  const results = fleet.find({ type: LAB_RESULT, status: Status.COMPLETED });
  const may = whatMayBeDone({ isEditable: true, isOngoing: true }, []);
  const lacking = results.flatMap((labResult) => {
    const { at } = circumstancesOf(fleet.get(labResult.sample_check_id, SAMPLE_CHECK)?.hazard_id);
    const entries = entriesOf(labResult);
    const answers = answersOf(labResult.risk_assessment, entries.fibreTypes, false);
    const form = labResultForm();
    openForm(
      form,
      { labResult, entries, may, ...(at.isRiskScored && { risk: { state: 'open', answers } }) },
      at.isPaint,
    );
    return missingIn(form).map((name) => `${labResult._id}: ${name}`);
  });
  expect(results.length).toBeGreaterThan(0);
  expect(lacking).toEqual([]);
});
