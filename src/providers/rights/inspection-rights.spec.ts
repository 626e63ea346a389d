import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { type Visit, mayCheckMaterial, waysIntoLocation, whatMayBeDone } from './inspection-rights';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;

const ONGOING = { isEditable: true, isOngoing: true };
const LATER = { isEditable: true, isOngoing: false };

it.each<[string, Visit, UserRole[], string]>([
  [
    'an expert, in an inspection',
    ONGOING,
    [EXPERT],
    `changeInspection copyLocations createReports addLocations deleteLocations deleteMaterials addCeramicFibre
     checkVisually scanLabels nameReferences recommendActions assessRisks concludeFreely`,
  ],
  [
    'a ship owner, in an inspection',
    ONGOING,
    [CLIENT],
    `changeInspection copyLocations createReports addLocations deleteLocations deleteMaterials addCeramicFibre
     checkVisually scanLabels nameReferences assessRisks concludeFreely`,
  ],
  [
    'a manager, who looks at an inspection',
    { ...ONGOING, isEditable: false },
    [MANAGER],
    `addCeramicFibre checkVisually scanLabels nameReferences recommendActions assessRisks
     concludeFreely`,
  ],
  [
    'an expert, in a closed inspection',
    { mode: 'CLOSED_INSPECTION', isEditable: false, isOngoing: false },
    [EXPERT],
    'addCeramicFibre checkVisually nameReferences recommendActions concludeFreely',
  ],
  [
    'an expert whom a client has asked for samples',
    { ...LATER, mode: 'CLIENT_MAINTAINANCE' },
    [EXPERT],
    `createReports addCeramicFibre nameReferences recommendActions assessRisks seeComments`,
  ],
  [
    'a ship owner, in the inventory',
    { ...LATER, mode: 'IHM_INVENTORY' },
    [CLIENT],
    `addLocations deleteLocations replaceTags shadeAreas seeModifications checkVisually modifyInventory tellRemains requestExpert
     leaveSamples nameReferences assessRisks takeOverRisk nameLabReport comment seeComments nameAnyLaboratory`,
  ],
  [
    'a manager, in the inventory',
    { ...LATER, isEditable: false, mode: 'IHM_INVENTORY' },
    [MANAGER],
    `addCeramicFibre seeModifications checkVisually requestExpert nameReferences recommendActions assessRisks comment
     seeComments`,
  ],
  ...(['Modificatn_Record', 'Modificatn_History', 'AddNewHazardPage'] as const).map(
    (mode): [string, Visit, UserRole[], string] => [
      `a ship owner, from ${mode}`,
      { ...LATER, mode },
      [CLIENT],
      `shadeAreas checkVisually modifyInventory tellRemains requestExpert leaveSamples assessRisks nameLabReport comment
       seeComments nameAnyLaboratory`,
    ],
  ),
])('%s may', (_who, visit, roles, expected) => {
  const held = Object.entries(whatMayBeDone(visit, roles)).filter(([, isHeld]) => isHeld);
  expect(held.map(([name]) => name)).toEqual(expected.split(/\s+/));
});

it.each<[string, Visit, boolean, UserRole[], boolean[]]>([
  ['of an inspection', ONGOING, false, [EXPERT], [true]],
  ['of samples that were asked for', { ...LATER, mode: 'CLIENT_MAINTAINANCE' }, true, [EXPERT], [false]],
  ["of an inventory, with the survey's materials", { ...LATER, mode: 'IHM_INVENTORY' }, false, [CLIENT], [false]],
  ["of an inventory, all the client's", { ...LATER, mode: 'IHM_INVENTORY' }, true, [CLIENT], [true]],
  ['of an inventory, for a manager', { ...LATER, mode: 'IHM_INVENTORY' }, true, [CLIENT, MANAGER], [false]],
  ['of an inventory, for two roles', { ...LATER, mode: 'IHM_INVENTORY' }, true, [CLIENT, DO], [true, false]],
])('opens a location %s', (_which, visit, isOfClient, roles, expected) => {
  expect(waysIntoLocation(visit, isOfClient, roles)).toEqual(expected);
});

it('leaves a material alone while others decide on it', () => {
  const { DRAFT, PENDING_EXPERT, PENDING_REVIEW } = MODIFICATION_HISTORY;
  const statuses = [undefined, DRAFT, PENDING_EXPERT, PENDING_REVIEW];
  expect(statuses.map((status) => mayCheckMaterial(status, [CLIENT]))).toEqual([true, true, false, false]);
  expect(statuses.map((status) => mayCheckMaterial(status, [EXPERT]))).toEqual([true, true, true, false]);
});
