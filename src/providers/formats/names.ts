import { UserRole, UserType } from '../../models/app-constants/users';

const ROLE_NAMES: Partial<Record<number, string>> = {
  [UserRole.CLIENT]: UserType.CLIENT,
  [UserRole.DO]: UserType.DO,
  [UserRole.EXPERT]: UserType.EXPERT,
  [UserRole.MANAGER]: UserType.MANAGER,
  [UserRole.SURVEYOR]: UserType.SURVEYOR,
};

export function getUserRoleName(role: number): string {
  return ROLE_NAMES[role] ?? '';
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
