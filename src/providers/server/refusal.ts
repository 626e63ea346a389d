import { AppConstants } from '../../models/app-constants';
import type { RequestFailure } from './reply';

const { NO_NETWRK_FOUND_TITLE, SLOW_INTERNET, SOME_THING_WRONG } = AppConstants.ErrorMessage;

/** Why the server didn't do what the user wanted. Without a title the message is the server's own. */
export class Refusal {
  constructor(
    readonly message: string,
    readonly title?: string,
  ) {}
}

export const SLOW_CONNECTION = new Refusal(SLOW_INTERNET, NO_NETWRK_FOUND_TITLE);
/** Reads the same, but no server has been reached at all. */
export const UNREACHED = new Refusal(SLOW_INTERNET, NO_NETWRK_FOUND_TITLE);
export const UNEXPLAINED = new Refusal(SOME_THING_WRONG, NO_NETWRK_FOUND_TITLE);

export function refusalOf({ body, status, timedOut }: RequestFailure): Refusal {
  const serverMessage = body?.response?.message;
  if (serverMessage) return new Refusal(serverMessage);
  if (status !== undefined) return UNEXPLAINED;
  return timedOut ? SLOW_CONNECTION : UNREACHED;
}
