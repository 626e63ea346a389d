/** Turns a refusal with this status into a value; any other failure goes on. */
export function unless<T>(status: number, value: T): (error: { status?: number }) => T {
  return (error) => {
    if (error.status === status) return value;
    throw error;
  };
}
