import { overSignals } from '../../models/app-constants/over-signals';

/** The step that each wizard shows and the furthest one reached, from 1 on. Whatever shows them redraws. */
export class StepCounters {
  twoPaginationStartNo = 1;
  twoPaginationMaxClickedNo = 1;
  fourPaginationStartNo = 1;
  fourPaginationMaxClickedNo = 1;
  fivePaginationStartNo = 1;
  fivePaginationMaxClickedNo = 1;
  sixPaginationStartNo = 1;
  sixPaginationMaxClickedNo = 1;

  constructor() {
    Object.defineProperties(this, Object.getOwnPropertyDescriptors(overSignals({ ...this })));
  }
}
