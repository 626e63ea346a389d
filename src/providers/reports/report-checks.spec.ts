import { additionalSamplingChecks, reportChecks } from './report-checks';

const A = { _id: 'A', cdt: '2020-01-10 08:00:00' };
const A2 = { _id: 'A2', cdt: '2020-01-11 08:00:00' };
const B = { _id: 'B', cdt: '2021-03-01 08:00:00', is_from_modified: true };
const C = { _id: 'C', cdt: '2021-06-01 08:00:00', is_from_modified: true };
const VALIDATED_B = { sample_id: 'B', modification_status: 6 };
const SAVED_LAST_B = { visual_id: 'B', sample_id: 'C', is_visual_check: true, modification_status: 6 };
/** Some records have their codes as texts. */
const WRITTEN_B = { sample_id: 'B', modification_status: '6' as unknown as number };
const READY_C = { sample_id: 'C', modification_status: 3 };
const AT_LABORATORY_A = { visual_id: 'A', modification_status: 8 };
const DEFAULT_C = { visual_id: 'C', modification_status: 0 };
const TAKEN_BACK_C = { ...DEFAULT_C, history_status: 5 };

describe('the checks that reports show', () => {
  it.each([
    ['that of the inspection which counts, if two surveyors have made one', [A, A2, B], [VALIDATED_B], false, [B, A2]],
    ['of a sample and a visual check the one that was saved last', [B, C], [SAVED_LAST_B], false, [B, B]],
    ['the newest accepted and the oldest', [A, B, C], [VALIDATED_B, READY_C], false, [B, A]],
    ['one whose status is written as a text, too', [A, B], [WRITTEN_B], false, [B, A]],
    ['more accepted ones in a preview', [A, B, C], [VALIDATED_B, READY_C], true, [C, A]],
    ['the newest of the initial inspection without accepted ones', [A, B, C], [], false, [A, A]],
    ['none when all came later and none is accepted', [B, C], [READY_C], false, []],
    ['the same twice when the accepted one is the oldest', [A, B], [AT_LABORATORY_A], false, [A, A]],
    ['a check once though two versions record it', [A, B], [VALIDATED_B, VALIDATED_B], false, [B, A]],
    ['a version without a status of its own in a preview only', [B, C], [DEFAULT_C], true, [C, B]],
    ['no version that its owner has taken back', [A, C], [TAKEN_BACK_C], true, [A, A]],
    ['none of no checks', [], [VALIDATED_B], false, []],
  ])('are %s', (_, checks, versions, isPreview, shown) => {
    expect(reportChecks(checks, versions, isPreview)).toEqual(shown);
  });

  it('are the newest made during maintenance for additional sampling', () => {
    expect(additionalSamplingChecks([A, B, C])).toEqual([C, C]);
    expect(additionalSamplingChecks([A])).toEqual([]);
  });
});
