import { ApiSuccessMessage } from '../../models/app-constants/endpoints';

/** The form of every answer of the REST server, error answers included. */
export interface Envelope<Data = unknown> {
  readonly response?: {
    /** `AppConstants.ApiSuccessMessage.SUCCESS` when the server did what it was asked. */
    readonly status?: string;
    /** For the user to read. */
    readonly message?: string;
    readonly data?: Data | null;
  };
}

export interface RequestFailure {
  readonly ok: false;
  readonly timedOut: boolean;
  /** The HTTP status of a refusal; absent when no usable answer came. */
  readonly status?: number;
  /** What the server says about its refusal, if it says it as JSON. */
  readonly body?: Envelope | null;
}

export type Reply<Body> = { readonly ok: true; readonly body: Body } | RequestFailure;

/** Servers hand over nothing in any of these ways. */
export function isNothing(data: unknown): data is undefined | null | '' {
  return data === undefined || data === null || data === '';
}

/** The list that the answer hands over: an empty one may come as nothing at all. Absent when the server refuses. */
export function listIn<Entry>({ response }: Envelope): readonly Entry[] | undefined {
  const { data, status = ApiSuccessMessage.SUCCESS } = response ?? {};
  if (Array.isArray(data)) return data as readonly Entry[];
  return isNothing(data) && status === ApiSuccessMessage.SUCCESS ? [] : undefined;
}
