/** The values of a table, as a type. */
export type ValueOf<T> = T[keyof T];
