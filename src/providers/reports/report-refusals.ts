import { AppConstants } from '../../models/app-constants';
import { FORMATS } from '../../models/app-constants/formats';
import { escapeMarkup } from '../screen/message-markup';
import { Refusal } from '../server/refusal';
import type { ReportNeed } from './report-kinds';

const { ErrorMessage } = AppConstants;

const { NO_NETWRK_FOUND_TITLE: OOPS, SOME_THING_WRONG } = ErrorMessage;

/** What the server says when it has no memory left for the ship's plan. */
const PLAN_TOO_LARGE = 'Java heap space';

export const UNREADABLE = new Refusal(
  'The records on this device can’t be read. Please close the application and open it again.',
  OOPS,
);

export const UNBUILT = new Refusal(SOME_THING_WRONG, OOPS);

/** The server has answered without making a file. */
export const UNMADE = new Refusal('error :null', OOPS);

export const UNRECORDED = new Refusal(
  'The report was made, but could not be stored on this device. Please create it again.',
  OOPS,
);

export const LACKS: Readonly<Record<Exclude<ReportNeed, 'samplePhotos'>, Refusal>> = {
  shipPhoto: new Refusal(
    'Please upload ship image as it is mandatory for generating report!',
    'Ship image is missing!',
  ),
  plans: new Refusal(
    'Please upload ship general arrangement image as it is mandatory for generating report!',
    'Ship general arrangement image is missing!',
  ),
  planPdf: new Refusal(
    'Please upload ship general arrangement pdf as it is mandatory for generating report!',
    'Ship general arrangement pdf is missing!',
  ),
};

/** Why the server has made no report; what it adds for its own people stays away. */
export function serversRefusal(refusal: Refusal): Refusal {
  if (refusal.title !== undefined) return refusal;
  if (refusal.message === PLAN_TOO_LARGE)
    return new Refusal(
      'Error: Server failed to process the GA Image. Please re-upload the GA image after reducing its size and resolution and then try again the report.',
      OOPS,
    );
  const [reason] = refusal.message.split(FORMATS.STRING_SEPARATOR_2);
  return reason ? new Refusal(escapeMarkup(reason), OOPS) : UNBUILT;
}

/** Some of the maintenance reports are recorded, but not all that belong together. */
export function incomplete({ message, title }: Refusal): Refusal {
  const further = 'Not all of the maintenance reports could be made. Please generate them again.';
  return new Refusal(`${message}<br/><br/>${further}`, title);
}
