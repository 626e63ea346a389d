import { AppConstants } from '../../models/app-constants';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import { isASCII, isNumber } from '../formats/text-checks';
import { PCHM_QUANTITY, type SampleEntries, type VisualEntries } from './check-entries';
import { isScored } from './risk-assessment';

const { ONLY_ENGLISH_CHARA: ENGLISH, SEL_LAB } = AppConstants.ErrorMessage;
const { PROVIDE_IMGS, PROVIDE_VIS_IMGS } = AppConstants.WARNINGS;
const NO_QUANTITY = 'Please enter valid quantity of the component';

/** What a check still lacks, or what is wrong in it. */
interface MissingEntry {
  readonly field: keyof VisualEntries | keyof SampleEntries;
  /** Short, for a list of all that is missing. */
  readonly name: string;
  /** What the user is told who saves all the same. */
  readonly message: string;
}

/** Who checks what, and when: it decides which entries are needed. */
export interface CheckCircumstances {
  readonly isClient: boolean;
  readonly mayComment: boolean;
  readonly isPaint: boolean;
  /** Whether the material is asbestos, and its risk is scored by this check. */
  readonly isRiskScored: boolean;
}

type Demand = readonly [isMissing: boolean, field: MissingEntry['field'], name: string, message: string];

/** In the order in which a save refuses them. */
export function missingInVisual(entries: VisualEntries, at: CheckCircumstances): MissingEntry[] {
  const { action, comment, notContainedRemark, paint, quantity, result } = entries;
  const isNotThere = result === LAB_RESULT.NOT_CONTAINED;
  const isThere = result !== '' && !isNotThere;
  const isMeasured = isThere && !(result === LAB_RESULT.PCHM && quantity === PCHM_QUANTITY);
  const isCommentForeign = at.isClient && at.mayComment && !isASCII(comment);
  const isPainted = isThere && at.isPaint;
  const isAdvised = isThere && !at.isClient;
  const isScoredNow = isThere && at.isRiskScored;
  return listed(
    [!result, 'result', 'check result', 'Please select Check result!'],
    [isNotThere && !isASCII(notContainedRemark), 'notContainedRemark', 'english remark', `${ENGLISH} in remark field`],
    [isNotThere && isCommentForeign, 'comment', 'english comment', `${ENGLISH} in comments field`],
    [isMeasured && !isQuantity(quantity, (amount) => amount > 0), 'quantity', 'quantity', NO_QUANTITY],
    [isMeasured && !entries.unit, 'unit', 'unit', 'Please select quantity unit'],
    [isPainted && !paint, 'paint', 'color of paint', 'Please enter paint color'],
    [isPainted && !isASCII(paint), 'paint', 'english color of paint', `${ENGLISH} in paint color`],
    [isThere && isCommentForeign, 'comment', 'english comment', `${ENGLISH} in comments`],
    [isAdvised && !entries.remark, 'remark', 'remarks', 'Please select remarks'],
    [isAdvised && !action, 'action', 'recommended action', 'Please enter recommended action'],
    [isAdvised && !isASCII(action), 'action', 'english recommended action', `${ENGLISH} in recommended action`],
    [isScoredNow && !entries.fibreTypes, 'fibreTypes', 'fibre type', 'Please select fibre type'],
    [isScoredNow && !isScored(entries.risk), 'risk', 'risk assessment', 'Please complete Risk assessment '],
    ...photos(entries, PROVIDE_VIS_IMGS),
  );
}

/** The same for a sample; one that a client leaves to an expert needs nothing. */
export function missingInSample(entries: SampleEntries, { isClient, mayComment }: CheckCircumstances): MissingEntry[] {
  const { comment, laboratory, quantity, unit } = entries;
  const foreignComment: Demand = [
    mayComment && !isASCII(comment),
    'comment',
    'english comment',
    `${ENGLISH} in comments`,
  ];
  if (isClient && entries.isExpertAsked) return listed(foreignComment);
  return listed(
    foreignComment,
    [!isQuantity(quantity, (amount) => amount >= 0), 'quantity', 'quantity', NO_QUANTITY],
    [!unit, 'unit', 'unit', 'Please select unit'],
    [!laboratory, 'laboratory', 'laboratory', SEL_LAB],
    [!isASCII(laboratory), 'laboratory', 'english laboratory', `${ENGLISH} in Laboratory`],
    ...photos(entries, PROVIDE_IMGS),
  );
}

function photos({ photo1, photo2 }: SampleEntries | VisualEntries, message: string): Demand[] {
  if (!photo1 && !photo2) return [[true, 'photo1', '2 photos', message]];
  return [[!photo1 || !photo2, photo1 ? 'photo2' : 'photo1', '1 photo', message]];
}

function isQuantity(text: string, isEnough: (amount: number) => boolean): boolean {
  return text.trim() !== '' && isNumber(text) && isEnough(Number(text));
}

function listed(...demands: readonly Demand[]): MissingEntry[] {
  return demands.flatMap(([isMissing, field, name, message]) => (isMissing ? [{ field, name, message }] : []));
}
