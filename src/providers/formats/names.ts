import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';

const { LAB_RESULT, UserType } = AppConstants;

const ROLE_NAMES: Partial<Record<number, string>> = {
  [UserRole.CLIENT]: UserType.CLIENT,
  [UserRole.DO]: UserType.DO,
  [UserRole.EXPERT]: UserType.EXPERT,
  [UserRole.MANAGER]: UserType.MANAGER,
  [UserRole.SURVEYOR]: UserType.SURVEYOR,
};

const RESULT_COLOURS: Partial<Record<string, string>> = {
  [LAB_RESULT.PENDING]: '#F2A46F',
  [LAB_RESULT.CONTAINED]: '#C00000',
  [LAB_RESULT.NOT_CONTAINED]: '#979797',
  [LAB_RESULT.PCHM]: '#C00000',
};

export function getUserRoleName(role: number): string {
  return ROLE_NAMES[role] ?? '';
}

export function getCheckResultColorCode(result: string): string {
  return RESULT_COLOURS[result] ?? '';
}

/** The four supporting documents that every inspection asks for, in their order. */
export function getReportSupportingDocName(): string[] {
  return [
    'Analysis report collected samples',
    'Accreditation of laboratory',
    'HazMat Expert Certificate',
    'IHM Expert Company Certificate',
  ];
}
