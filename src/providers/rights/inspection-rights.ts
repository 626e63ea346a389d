import type { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { InspectionMode, ModificationMode } from '../../models/inspections/inspection-mode';
import { STATUS_MEANINGS } from '../../models/maintenance/status-meanings';
import { type Roles, isExpert, isManager, isShipOwner, keepsInventory } from './rights';

const MODIFICATIONS: readonly unknown[] = [
  'Modificatn_Record',
  'Modificatn_History',
  'AddNewHazardPage',
] satisfies ModificationMode[];

/** How somebody has opened an inspection, or a part of it. */
export interface Visit {
  /** Absent for the inspection itself. */
  readonly mode?: InspectionMode | ModificationMode;
  /** To work on it, not only to look at it: `accessTo` says who may. */
  readonly isEditable: boolean;
  readonly isOngoing: boolean;
}

export type InspectionRights = ReturnType<typeof whatMayBeDone>;

/** What users of these roles may do in an inspection, with its locations, materials, checks and lab results. */
export function whatMayBeDone({ mode, isEditable, isOngoing }: Visit, roles: Roles) {
  const isOwner = isShipOwner(roles);
  const isSurvey = !mode || mode === 'CLOSED_INSPECTION';
  const isInventory = mode === 'IHM_INVENTORY';
  /** An expert takes the samples that a client has asked for. */
  const isRequest = mode === 'CLIENT_MAINTAINANCE';
  const isModification = MODIFICATIONS.includes(mode);
  const isOfClient = isModification || (isInventory && isOwner);
  /** After the survey, and not to look back at it. */
  const isMaintained = !isOngoing && mode !== 'CLOSED_INSPECTION';

  return {
    /** Change its set-up, and close it. */
    changeInspection: isEditable && isSurvey,
    /** Take over the locations of another ship or of a template. */
    copyLocations: isEditable && isSurvey && isOngoing,
    createReports: isEditable && (isSurvey || isRequest),

    addLocations: isEditable && (isSurvey || isInventory),
    deleteLocations: isEditable && (isSurvey || isInventory),
    replaceTags: isInventory && !isManager(roles),
    /** Choose between a spot and areas when a place is marked. */
    shadeAreas: isOwner && !isOngoing,

    deleteMaterials: isEditable && isSurvey,
    /** Ship owners don't add refractory ceramic fibre to their inventories themselves. */
    addCeramicFibre: !(isOfClient && isOwner),
    /** Modifications matter to whoever keeps an inventory up, not the checks behind them. */
    seeModifications: isInventory && keepsInventory(roles),

    checkVisually: !isRequest,
    /** Change an inventory, by a check that becomes a modification. */
    modifyInventory: isOfClient,
    /** Tell what remains of a material, not what a survey has found. */
    tellRemains: isOfClient && isOwner,
    requestExpert: isMaintained && keepsInventory(roles),
    /** Say no more of a sample than that an expert is to take it. */
    leaveSamples: isMaintained && leavesSamples(roles),
    scanLabels: isOngoing,
    nameReferences: !isModification,
    recommendActions: !isOwner,
    assessRisks: mode !== 'CLOSED_INSPECTION',
    /** Lab results of asbestos keep the risk that is in force. */
    takeOverRisk: isInventory && isOwner,
    /** Name the laboratory's report among the supporting documents. */
    nameLabReport: isOwner && !isOngoing,
    /** Say with a lab result what is to be done, and in which unit the component is measured. */
    concludeFreely: isSurvey,
    comment: isMaintained && !isRequest,
    seeComments: isMaintained,
    nameAnyLaboratory: isOwner && !isOngoing,
  };
}

/** How a location is opened: true to change it, false to look at it. Of an inventory, clients change what is all theirs. */
export function waysIntoLocation({ mode, isEditable }: Visit, isOfClient: boolean, roles: Roles): readonly boolean[] {
  if (mode === 'CLIENT_MAINTAINANCE') return [false];
  if (mode !== 'IHM_INVENTORY') return [isEditable];
  if (!isOfClient || isManager(roles)) return [false];
  return roles.length > 1 ? [true, false] : [true];
}

/** Whether users of these roles leave the samples to an expert for which they ask him. */
export function leavesSamples(roles: Roles): boolean {
  return isShipOwner(roles) && !isExpert(roles);
}

/** Whether a material whose newest modification stands there may be checked: not in review, nor by clients while an expert is to. */
export function mayCheckMaterial(status: MODIFICATION_HISTORY | undefined, roles: Roles): boolean {
  const meaning = STATUS_MEANINGS[Number(status)];
  if (meaning?.with === 'surveyor') return false;
  return !isShipOwner(roles) || meaning?.with !== 'expert' || meaning.awaitsResultOf !== 'expert';
}
