import type { SampleCheckModel } from './sample-check-model';
import type { VisualCheckModel } from './visual-check-model';

/** A check of an expected material; `type` tells which kind. */
export type CheckModel = VisualCheckModel | SampleCheckModel;
