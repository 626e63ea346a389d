import type { LabResultModel } from './lab-result-model';

/** Row of one sample in the list of lab results; never stored. */
export class LabResultViewModel {
  /** The sample number. */
  sample_displayid = '';
  /** Its last part. */
  sample_seqno = 0;
  laboratory_id = '';
  hazard_id = '';
  hazard_name = '';
  loc_zone = '';
  compartment = '';
  ihm_section = '';

  declare lab_result?: LabResultModel;
}
