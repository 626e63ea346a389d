import { AppConstants } from '../../models/app-constants';
import { UserRole, UserType } from '../../models/app-constants/users';
import type { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';

const { DO, EXPERT, MANAGER } = UserType;
const REFUSED = 1;

/** What became of one address among those to which a ship was to be assigned. */
export interface AssignmentResult {
  readonly email: string;
  readonly reason: string;
  readonly isRefused: boolean;
}

/** Reads the server's texts of address, status and reason; there may be none. */
export function resultsOf(texts: unknown): readonly AssignmentResult[] {
  if (!Array.isArray(texts)) return [];
  return texts.map((text) => {
    const [email = '', status, reason = ''] = String(text).split(AppConstants.STRING_SEPARATOR_3);
    return { email, reason, isRefused: Number(status) === REFUSED };
  });
}

/** The assignments that a ship of the online search brings along, but for those that can't be read. */
export function assignmentsIn(texts: readonly string[]): readonly ShipAssignmentModel[] {
  return texts.flatMap((text) => {
    try {
      return (JSON.parse(text) as ShipAssignmentModel | null) ?? [];
    } catch {
      return [];
    }
  });
}

/** What the assigned user is, in words. */
export function qualificationOf({ usertype }: ShipAssignmentModel): string {
  const text = String(usertype);
  const holds = (role: UserRole, word: string) => text === word || text.includes(String(role));
  const isExpert = holds(UserRole.EXPERT, EXPERT);
  if (holds(UserRole.MANAGER, MANAGER)) return isExpert ? `${EXPERT} , ${MANAGER}` : MANAGER;
  return holds(UserRole.DO, DO) && !isExpert ? DO : EXPERT;
}
