import { Status } from '../../models/app-constants/status';
import { STATUS_MEANINGS } from '../../models/maintenance/status-meanings';

type Fields = Readonly<Record<string, unknown>>;
type Times = Readonly<Record<string, number>>;

/** Where a modification stands, what it changes, and what has been found: in its record, and in its material. */
const STAGES = [
  ['modification_status', 'history_status', 'priority', 'check_result', 'is_visual_check'],
  ['last_modification_status', 'last_history_status'],
] as const;

/** Each check of a material writes it, and no surveyor's answer does: its time is that of the last check. */
const PROCEDURE = 'check_procedures';

/** Fields whose times say that somebody has decided anew, also to the same. */
const DECISIONS = [...STAGES.map(([stage]) => stage), 'last_check', PROCEDURE];

export function timesOfDecisions(fields: object, time: number): Times {
  return Object.fromEntries(DECISIONS.flatMap((name) => (name in fields ? [[name, time]] : [])));
}

/**
 * What two versions of a record, made apart, have to say of its modification when a surveyor has answered it in the one,
 * and its owner has gone on with it in the other: the answer holds for what the surveyor has seen, so he is asked again,
 * and what a report may hold already is to be reported anew.
 */
export function unansweredStage(base: Fields, one: Fields, other: Fields): Fields {
  const fields = STAGES.flatMap(([stage, change]) => {
    const isAnswered = (record: Fields) => isAnswer(record[stage]) && record[stage] !== base[stage];
    const [answered, open] = isAnswered(one) ? [one, other] : [other, one];
    const time = timeOf(open, stage);
    // Of a past that nobody remembers any more the base says nothing: then the later change counts.
    const hasGoneOn = stage in base && time > timeOf(base, stage) && time !== timeOf(answered, stage);
    // Both have begun a modification: of its material the newest one counts.
    const isFormer = !isUnderWay(base[stage]) && timeOf(open, PROCEDURE) < timeOf(answered, PROCEDURE);
    if (!isAnswered(answered) || isAnswered(open) || !hasGoneOn || isFormer) return [];
    return [stage, change, 'report_generated'].map((name) => [name, open[name]] as const);
  });
  return Object.fromEntries(fields);
}

/** What two have gone on with apart says what the check has found that has last brought it to where it stands. */
export function findingOfStage(merged: Fields, one: Fields, other: Fields): Fields {
  const fields = STAGES.flatMap(([stage, ...findings]) => {
    const sides = [one, other].filter((record) => record[stage] === merged[stage]);
    const times = sides.map((record) => timeOf(record, stage));
    const last = sides[times.indexOf(Math.max(...times))];
    const isKnown = new Set(times).size === sides.length;
    return last && isKnown ? findings.filter((name) => name in last).map((name) => [name, last[name]] as const) : [];
  });
  return Object.fromEntries(fields);
}

/** A material that two surveyors have checked apart is open again: one of them has to compare what they have found. */
export function undecidedCheck(base: Fields, one: Fields, other: Fields): Fields {
  const times = new Set([base, one, other].map((material) => timeOf(material, 'last_check')));
  const isUndecided = 'status' in base && times.size === 3 && one['last_check'] !== other['last_check'];
  return isUndecided ? { status: Status.PENDING } : {};
}

/** Surveyors take modifications over, deny or validate them. */
function isAnswer(status: unknown): boolean {
  const meaning = STATUS_MEANINGS[Number(status)];
  return meaning?.with === 'surveyor' || meaning?.progress === 'denied' || meaning?.progress === 'validated';
}

function isUnderWay(status: unknown): boolean {
  return STATUS_MEANINGS[Number(status)]?.progress === 'under way';
}

function timeOf({ changed_at }: Fields, field: string): number {
  return (changed_at as Times | undefined)?.[field] ?? 0;
}
