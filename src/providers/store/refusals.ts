/** Why nothing was stored: somebody has deleted the document, the device has no space left, or neither. */
export type Refused = 'fail' | 'deleted' | 'full';

const REFUSALS: readonly unknown[] = ['fail', 'deleted', 'full'] satisfies Refused[];

export function isRefused(result: unknown): result is Refused {
  return REFUSALS.includes(result);
}

/** The name of the error when the device has no space left. */
export const NO_SPACE = 'QuotaExceededError';

export function refusalOf({ name }: Error): Refused {
  return name === NO_SPACE ? 'full' : 'fail';
}

/** Turns a refusal with this status into a value; any other failure goes on. */
export function unless<T>(status: number, value: T): (error: { status?: number }) => T {
  return (error) => {
    if (error.status === status) return value;
    throw error;
  };
}
