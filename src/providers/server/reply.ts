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
