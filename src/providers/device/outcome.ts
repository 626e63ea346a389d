// Plugins reject when they fail; the callers of the device layer get a value.

export function succeeds(action: Promise<unknown>): Promise<boolean> {
  return action.then(
    () => true,
    () => false,
  );
}

export function orFail<T>(action: Promise<T>): Promise<T | 'fail'> {
  return action.catch(() => 'fail' as const);
}
