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

  /** Shows a wizard's step, and lets its header lead there from now on. */
  goToStep(wizard: 'two' | 'four' | 'five' | 'six', step: number): void {
    const furthest = `${wizard}PaginationMaxClickedNo` as const;
    this[`${wizard}PaginationStartNo`] = step;
    this[furthest] = Math.max(this[furthest], step);
  }

  constructor() {
    Object.defineProperties(this, Object.getOwnPropertyDescriptors(overSignals({ ...this })));
  }
}
