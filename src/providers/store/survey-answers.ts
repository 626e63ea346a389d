import { Status } from '../../models/app-constants/status';
import { STATUS_MEANINGS } from '../../models/maintenance/status-meanings';

type Fields = Readonly<Record<string, unknown>>;
type Times = Readonly<Record<string, number>>;

/** Where a modification stands, and what the check has found: in its record, and in its material. */
const STAGES = [
  { stage: 'modification_status', findings: ['history_status', 'priority', 'check_result'] },
  { stage: 'last_modification_status', findings: ['last_history_status'] },
] as const;

/** What a material tells of its newest modification; by the first of them that is found out. */
const NEWEST = [
  'last_modification_cdt',
  'last_modification_status',
  'last_history_status',
  'check_procedures',
  'report_generated',
] as const;

/** Fields whose times say that somebody has decided anew, also to the same. */
const DECISIONS = [...STAGES.map(({ stage }) => stage), 'last_check'];

export function timesOfDecisions(fields: object, time: number): Times {
  return Object.fromEntries(DECISIONS.flatMap((name) => (name in fields ? [[name, time]] : [])));
}

/** What says one thing together, and so can't be merged field by field: the later rules hold over those before them. */
export function decisionsOf(merged: Fields, base: Fields, one: Fields, other: Fields): Fields {
  const unanswered = unansweredStage(base, one, other);
  return {
    ...unanswered,
    ...findingOfStage({ ...merged, ...unanswered }, base, one, other),
    ...newestModification(base, one, other),
    ...undecidedCheck(base, one, other),
  };
}

/**
 * What two versions of a record, made apart, have to say of its modification when a surveyor has answered it in the one,
 * and its owner has gone on with it in the other: the answer holds for what the surveyor has seen, so he is asked again,
 * and what a report may hold already is to be reported anew.
 */
function unansweredStage(base: Fields, one: Fields, other: Fields): Fields {
  const fields = STAGES.flatMap(({ stage, findings: [change] }) => {
    const isAnswered = (record: Fields) => isAnswer(record[stage]) && record[stage] !== base[stage];
    const [answered, open] = isAnswered(one) ? [one, other] : [other, one];
    const time = timeOf(open, stage);
    // Of a past that nobody remembers any more the base says nothing: then the later change counts.
    const hasGoneOn = stage in base && time > timeOf(base, stage) && time !== timeOf(answered, stage);
    if (!isAnswered(answered) || isAnswered(open) || !hasGoneOn) return [];
    return [stage, change, 'report_generated'].map((name) => [name, open[name]] as const);
  });
  return Object.fromEntries(fields);
}

/**
 * What two have gone on with apart says what the check has found that has last brought it to where it stands. Two who have
 * worked on the same check find that merged field by field: so is its result, and the rest follows from the result.
 */
function findingOfStage(merged: Fields, base: Fields, one: Fields, other: Fields): Fields {
  const fields = STAGES.flatMap(({ stage, findings }) => {
    const sides = [one, other].filter((record) => record[stage] === merged[stage]);
    const isSameCheck = sides.length === 2 && areOfSameCheck(base, one, other);
    const latest = Math.max(...sides.map((record) => timeOf(record, stage)));
    const sources = sides.filter((record) =>
      isSameCheck ? record['check_result'] === merged['check_result'] : timeOf(record, stage) === latest,
    );
    const [source] = sources;
    if (!source || sources.length > 1) return [];
    const told = isSameCheck ? findings : [...findings, ...namesOfCheck(source)];
    return told.filter((name) => name in source).map((name) => [name, source[name]] as const);
  });
  return Object.fromEntries(fields);
}

/** A material names the kind alone: two who have both changed that have made a check each. */
function areOfSameCheck(base: Fields, one: Fields, other: Fields): boolean {
  const areAlike = namesOfCheck(one).every((name) => one[name] === other[name]);
  return areAlike && one['check_procedures'] === base['check_procedures'];
}

/** The fields that say which check it is. One of the other kind stays beside it: its laboratory may yet answer. */
function namesOfCheck(record: Fields): readonly string[] {
  return ['is_visual_check', record['is_visual_check'] ? 'visual_id' : 'sample_id', 'check_procedures'];
}

/** Of two modifications begun apart, a material tells the newer one, answered or not: so does whoever reads their records. */
function newestModification(base: Fields, one: Fields, other: Fields): Fields {
  const [time, status] = NEWEST;
  const timeIn = (material: Fields) => String(material[time] ?? '');
  const [newer, older] = timeIn(one) > timeIn(other) ? [one, other] : [other, one];
  // Older versions have left no time.
  if (timeIn(older) === '' || timeIn(older) === timeIn(newer)) return {};
  // A deletion dates the record anew with which the other side may have gone on.
  const areSame = progressOf(base[status]) === 'under way' && progressOf(newer[status]) === 'deleted';
  const told = areSame ? [time] : NEWEST.filter((name) => name in newer);
  return Object.fromEntries(told.map((name) => [name, newer[name]]));
}

/** A material that two surveyors have checked apart is open again: one of them has to compare what they have found. */
function undecidedCheck(base: Fields, one: Fields, other: Fields): Fields {
  const times = new Set([base, one, other].map((material) => timeOf(material, 'last_check')));
  const isUndecided = 'status' in base && times.size === 3 && one['last_check'] !== other['last_check'];
  return isUndecided ? { status: Status.PENDING } : {};
}

/** Surveyors take modifications over, deny or validate them. */
function isAnswer(status: unknown): boolean {
  const progress = progressOf(status);
  return STATUS_MEANINGS[Number(status)]?.with === 'surveyor' || progress === 'denied' || progress === 'validated';
}

function progressOf(status: unknown): string | undefined {
  return STATUS_MEANINGS[Number(status)]?.progress;
}

function timeOf({ changed_at }: Fields, field: string): number {
  return (changed_at as Times | undefined)?.[field] ?? 0;
}
