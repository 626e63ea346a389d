import type { Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';

type Value = string | number | boolean | null | undefined;

interface Operators {
  readonly $eq?: Value;
  readonly $in?: readonly Value[];
  readonly $exists?: boolean;
  /** `null` stands below every other value. */
  readonly $gt?: string | number | null;
}

/**
 * What the wanted documents have in common: a value or an operator for each named field. Values match in kind too, and
 * an absent value matches nothing.
 */
export interface Selector {
  readonly $and?: readonly Selector[];
  readonly $or?: readonly Selector[];
  readonly [field: string]: Value | Operators | readonly Selector[];
}

/** Names one type of document, or several, and their fields: what it finds is known by that. */
export type TypedSelector<T extends KnownType> = { readonly type: T } & {
  readonly [Field in keyof Stored<DocumentsByType[T]>]?: Value | Operators;
};

type Test<T> = (value: T) => boolean;
type Fields = Readonly<Record<string, unknown>>;

const OPERATORS: { readonly [O in keyof Operators]-?: (operand: Operators[O]) => Test<unknown> } = {
  $eq: (wanted) => (value) => value !== undefined && value === wanted,
  $in: (wanted) => {
    const values = new Set<unknown>(wanted);
    return (value) => value !== undefined && values.has(value);
  },
  $exists: (wanted) => (value) => (value !== undefined) === wanted,
  $gt: (limit) => {
    if (limit === undefined) return () => false;
    if (limit === null) return (value) => value !== undefined && value !== null;
    return (value) => typeof value === typeof limit && (value as typeof limit) > limit;
  },
};

/** The test that a document passes when it matches the selector; an unknown operator throws. */
export function matcher(selector: Selector): Test<Fields> {
  const tests = Object.entries(selector).map(([name, condition]): Test<Fields> => {
    if (name === '$and') return every((condition as readonly Selector[]).map(matcher));
    if (name === '$or') return some((condition as readonly Selector[]).map(matcher));
    const meets = conditionTest(condition as Value | Operators);
    return (document) => meets(document[name]);
  });
  return every(tests);
}

function conditionTest(condition: Value | Operators): Test<unknown> {
  if (typeof condition !== 'object' || condition === null) return OPERATORS.$eq(condition);
  const tests = Object.entries(condition).map(([name, operand]) => {
    if (!Object.hasOwn(OPERATORS, name)) throw new Error(`Unknown operator ${name}`);
    return (OPERATORS[name as keyof Operators] as (operand: unknown) => Test<unknown>)(operand);
  });
  return tests.length ? every(tests) : () => false;
}

function every<T>(tests: readonly Test<T>[]): Test<T> {
  return (value) => tests.every((test) => test(value));
}

function some<T>(tests: readonly Test<T>[]): Test<T> {
  return (value) => tests.some((test) => test(value));
}

export type Order = 'asc' | 'desc';

/** A new list by time of creation; documents of the same time keep their order, whichever way it is sorted. */
export function byCreation<T extends { readonly cdt?: string }>(documents: readonly T[], order: Order = 'asc'): T[] {
  const direction = order === 'desc' ? -1 : 1;
  return [...documents].sort(({ cdt: a = '' }, { cdt: b = '' }) => (a === b ? 0 : a < b ? -direction : direction));
}
