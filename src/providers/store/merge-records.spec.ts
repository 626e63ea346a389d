import { mergeRecords, timesAfter } from './merge-records';

/** The record as somebody has left it at that time, who has written these fields. */
function timed(before: object, after: object, time: number, written?: object) {
  vi.useFakeTimers({ now: time });
  const changed_at = timesAfter({ ...before }, { ...after }, written);
  vi.useRealTimers();
  return { ...after, changed_at };
}

describe('mergeRecords', () => {
  const base = { text: 'old', list: ['a', 'b'], where: { deck: '1', zone: '' }, photos: ['a', 'b'] };

  it.each([
    ['what either changed', { ...base, text: 'new' }, { ...base, flag: 'NO' }, { ...base, text: 'new', flag: 'NO' }],
    ['the newer of two changes', { ...base, text: 'new' }, { ...base, text: 'older' }, { ...base, text: 'new' }],
    ['a cleared field', { ...base, text: '' }, { ...base, list: [] }, { ...base, text: '', list: [] }],
    [
      'what either added to a list, without what either removed',
      { ...base, list: ['c', 'a', 'b'] },
      { ...base, list: ['b', 'd'] },
      { ...base, list: ['c', 'b', 'd'] },
    ],
    [
      'fields of a part',
      { ...base, where: { deck: '2', zone: '' } },
      { ...base, where: { deck: '1', zone: 'Aft' } },
      { ...base, where: { deck: '2', zone: 'Aft' } },
    ],
    [
      'each place of a list that has places',
      { ...base, photos: ['', 'b'] },
      { ...base, photos: ['a', 'c', 'd'] },
      { ...base, photos: ['', 'c', 'd'] },
    ],
    [
      'the further documents that either added after the four that everybody needs',
      { ...base, supporting_documents: ['a', '', '', 'd', 'paint'] },
      { ...base, supporting_documents: ['', 'b', '', '', 'asbestos'] },
      { ...base, supporting_documents: ['a', 'b', '', 'd', 'paint', 'asbestos'] },
    ],
    [
      'a list whose end is gone',
      { ...base, photos: ['a'] },
      { ...base, photos: ['c', 'b'] },
      { ...base, photos: ['c'] },
    ],
  ])('keeps %s', (_, newer, older, merged) => {
    const later = { ...newer, changed_at: { text: 2, list: 2, photos: 2, where: 2, supporting_documents: 2 } };
    const earlier = {
      ...older,
      changed_at: { text: 1, list: 1, photos: 1, where: 1, flag: 1, supporting_documents: 1 },
    };
    expect(mergeRecords(base, later, earlier)).toMatchObject(merged);
    expect(mergeRecords(base, earlier, later)).toEqual(mergeRecords(base, later, earlier));
  });

  it('takes a record whose times a server has replaced by "null"', () => {
    const record = { text: 'new', changed_at: null as never };
    expect(mergeRecords({ text: 'old' }, record, { text: 'old', flag: 'NO' })).toMatchObject({
      text: 'new',
      flag: 'NO',
    });
    expect(timesAfter(record, { text: 'newer' })).toEqual({ text: expect.any(Number) });
  });

  it('takes a quantity with its unit, and scores with their sum, from the later side alone', () => {
    const found = { quantity: '10', q_unit: 'KG', remarks: '' };
    const risk = { condition: 3, accessibility: 3, risk_classification: 9 };
    const earlier = {
      found: { ...found, quantity: '5000', q_unit: 'g', remarks: 'Wet' },
      risk: { ...risk, condition: 1, risk_classification: 7 },
    };
    const later = {
      found: { ...found, quantity: '12' },
      risk: { ...risk, accessibility: 1, risk_classification: 7 },
    };
    const [before, first] = [{ found, risk }, timed({ found, risk }, earlier, 1)];
    const second = timed(before, later, 2);
    const merged = { found: { quantity: '12', q_unit: 'KG', remarks: 'Wet' }, risk: later.risk };
    expect(mergeRecords(before, first, second)).toMatchObject(merged);
    expect(mergeRecords(before, second, first)).toMatchObject(merged);
    // Where only one side has said something, that stays.
    const blank = timed({}, { found: { quantity: '', q_unit: '' } }, 3);
    expect(mergeRecords({}, first, blank)).toMatchObject({ found: earlier.found });
    const [answered, awaited] = [timed({}, { check_result: 2 }, 1), timed({}, { check_result: 0 }, 2)];
    expect(mergeRecords({}, answered, awaited)).toMatchObject({ check_result: 2 });
  });

  it('keeps the later change of a part, whichever side changed the whole last', () => {
    const first = { where: { deck: 'first', zone: 'Aft' }, changed_at: { where: 3, 'where.deck': 1, 'where.zone': 3 } };
    const second = { where: { deck: 'second', zone: '' }, changed_at: { where: 2, 'where.deck': 2 } };
    expect(mergeRecords(base, first, second)).toMatchObject({ where: { deck: 'second', zone: 'Aft' } });
  });

  it.each([
    ['goes back to the surveyor when its owner has gone on with it', { changed_at: { modification_status: 2 } }, 3, 2],
    [
      'keeps the answer when something else was changed',
      { comment: 'Seen', changed_at: { modification_status: 1, comment: 2 } },
      6,
      3,
    ],
  ])('a validated modification %s', (_, change, modification_status, history_status) => {
    const submitted = {
      modification_status: 3,
      history_status: 3,
      report_generated: false,
      changed_at: { modification_status: 1 },
    };
    const answer = { modification_status: 6, report_generated: true };
    const validated = { ...submitted, ...answer, changed_at: { modification_status: 3 } };
    const changed = { ...submitted, history_status, ...change };
    const merged = { modification_status, history_status, report_generated: modification_status === 6 };
    expect(mergeRecords(submitted, changed, validated)).toMatchObject(merged);
    expect(mergeRecords(submitted, validated, changed)).toMatchObject(merged);
    expect(mergeRecords({}, changed, validated), 'its past forgotten').toMatchObject({ modification_status: 6 });
  });

  it.each([
    ['the newer one, though the older one was gone on with later', { begun: 2, changed: 3 }, { begun: 1, changed: 4 }],
    [
      'the newer one, though the older one was validated later',
      { begun: 2, changed: 3 },
      { begun: 1, changed: 4, status: 6 },
    ],
    ['the newer one when that was validated', { begun: 2, changed: 4, status: 6 }, { begun: 1, changed: 3 }],
  ])('a material tells of two modifications that were begun apart %s', (_, newer, older) => {
    const denied = {
      check_procedures: 'Visual',
      last_modification_status: 5,
      last_history_status: 7,
      last_modification_cdt: '2026-01-01 10:00:00',
    };
    const [first, second] = [newer, older].map(({ begun, changed, ...answer }, index) => {
      const fields = {
        last_modification_status: 'status' in answer ? answer.status : 3,
        last_history_status: 3 + index,
        check_procedures: index ? 'Visual' : 'Sampling',
        last_modification_cdt: `2026-01-0${begun + 1} 10:00:00`,
      };
      return timed(denied, fields, changed, fields);
    });
    const { changed_at: __, ...told } = first;
    expect(mergeRecords(denied, first, second)).toMatchObject(told);
    expect(mergeRecords(denied, second, first)).toMatchObject(told);
  });

  it('a modification that one has deleted and another gone on with apart stands where the later has left it', () => {
    const begun = { last_modification_status: 8, last_history_status: 2, last_modification_cdt: '2026-01-01 10:00:00' };
    const result = { last_modification_status: 3, last_history_status: 4 };
    const deletion = {
      last_modification_status: 9,
      last_history_status: 5,
      last_modification_cdt: '2026-01-02 10:00:00',
    };
    const [deleted, analysed] = [timed(begun, deletion, 1), timed(begun, { ...begun, ...result }, 2)];
    expect(mergeRecords(begun, deleted, analysed)).toMatchObject(result);
    expect(mergeRecords(begun, analysed, deleted)).toMatchObject(result);
  });

  it('a modification checked apart keeps the later status, with what the check has found that it comes from', () => {
    const found = { check_result: 1, history_status: 2, priority: 1 };
    const asked = { ...found, modification_status: 10, is_visual_check: false };
    const seen = { ...found, modification_status: 3, is_visual_check: true };
    const sampled = { ...found, modification_status: 8, is_visual_check: false };
    const gone = { check_result: 2, history_status: 3, priority: 0 };
    const analysed = { ...gone, modification_status: 3, is_visual_check: false };
    const missed = { ...seen, ...gone, visual_id: 'a' };
    const seenAgain = { ...seen, visual_id: 'b' };
    for (const [earlier, later] of [
      [missed, seenAgain],
      [seen, sampled],
      [sampled, seen],
      [seen, analysed],
      [analysed, seen],
    ] as const) {
      const [first, second] = [timed(asked, earlier, 1), timed(asked, later, 2)];
      expect(mergeRecords(asked, first, second)).toMatchObject(later);
      expect(mergeRecords(asked, second, first)).toMatchObject(later);
    }
    const savedAgain = timed(timed(asked, missed, 1), missed, 3, missed);
    expect(mergeRecords(asked, savedAgain, timed(asked, seenAgain, 2))).toMatchObject(missed);

    const unsampled = { ...asked, sample_id: '' };
    const taken = timed(unsampled, { ...sampled, sample_id: 'a' }, 1);
    const seenLater = timed(unsampled, { ...seen, sample_id: '' }, 2);
    expect(mergeRecords(unsampled, taken, seenLater), 'beside a sample').toMatchObject({ ...seen, sample_id: 'a' });

    const material = { check_procedures: 'Sampling', last_modification_status: 8, last_history_status: 2 };
    const [removed, kept] = [3, 2].map((last_history_status, index) =>
      timed(material, { check_procedures: 'Visual', last_modification_status: 3, last_history_status }, index + 1),
    );
    expect(mergeRecords(material, removed, kept), 'in its material').toMatchObject({ last_history_status: 2 });
    expect(mergeRecords(material, kept, removed)).toMatchObject({ last_history_status: 2 });
  });

  it('a modification says what its check does when one has found the material and another corrected a remark later', () => {
    const ruledOut = { modification_status: 3, check_result: 2, history_status: 3, priority: 0, is_visual_check: true };
    const found = { ...ruledOut, check_result: 1, history_status: 2, priority: 1 };
    // A removal weighs less once it is saved again.
    for (const base of [ruledOut, { ...ruledOut, priority: 1 }]) {
      // A sample that was taken and given up again doesn't make it another check.
      for (const sample_id of ['', 'a']) {
        const remark = { ...ruledOut, sample_id };
        const [first, second] = [found, remark].map((record, index) => timed(base, record, index + 1, record));
        expect(mergeRecords(base, first, second)).toMatchObject({ ...found, sample_id });
        expect(mergeRecords(base, second, first)).toMatchObject({ ...found, sample_id });
      }
    }
    const maybe = { check_result: 3, priority: 1 };
    const [third, fourth] = [ruledOut, maybe].map((fields, index) => timed(found, { ...found, ...fields }, index + 1));
    expect(mergeRecords(found, third, fourth), 'its weight comes with the result').toMatchObject(maybe);
  });

  it.each([
    ['is open again when another surveyor has checked it apart', { status: 1, last_check: 'b' }, 0],
    ['stays done when it is the same check', { status: 1, last_check: 'a', comment: 'Seen' }, 1],
    ['stays done when something else was changed', { comment: 'Seen' }, 1],
  ])('a checked material %s', (_, change, status) => {
    const check = { status: 1, last_check: 'a' };
    // Checked for the first time, and once more.
    for (const before of [{ status: 0 }, { ...check, changed_at: { last_check: 1 } }]) {
      const [checked, changed] = [check, change].map((written, index) =>
        timed(before, { ...before, ...written }, index + 2, written),
      );
      expect(mergeRecords(before, checked, changed)).toMatchObject({ status });
      expect(mergeRecords(before, changed, checked)).toMatchObject({ status });
      // A form that was opened before has its times from the record as it is now.
      const form = { ...before, comment: 'Seen', changed_at: checked.changed_at };
      expect(mergeRecords(before, form, checked)).toMatchObject({ status: 1 });
    }
  });

  it('times a change after those that it follows, also when the clock is behind, and apart from what others change', () => {
    vi.useFakeTimers({ toFake: ['Date'], now: 250 });
    const before = { a: 1, b: { c: [1] }, gone: 1, changed_at: { a: 8e12 } };
    const times = timesAfter(before, { a: 1, b: { c: [2] } });
    vi.setSystemTime(400);
    const others = timesAfter(before, { ...before, a: 2 });
    vi.useRealTimers();
    const time = 8e12 + 251;
    expect(times).toEqual({ a: 8e12, b: time, 'b.c': time, gone: time });
    expect(others).toEqual({ a: 8e12 + 401 });
  });
});
