import { Status } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';

/** How many lab results are in, of how many: "3/8". */
export function labResultSummary(labResults: readonly LabResultModel[]): string {
  const received = labResults.filter((labResult) => !isPending(labResult));
  return `${received.length}/${labResults.length}`;
}

export function isPending({ status }: LabResultModel): boolean {
  return Number(status) === Status.PENDING;
}

/** Whether the laboratory has found anything out; a result that is awaited may say nothing at all. */
export function isDecided({ check_result }: LabResultModel): boolean {
  return Boolean(Number(check_result));
}
