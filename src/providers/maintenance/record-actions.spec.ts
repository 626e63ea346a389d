import { UserRole } from '../../models/app-constants/users';
import { recordActions } from './record-actions';

it.each([
  [[1, 3, 10], 'view modify delete', 'view'],
  [[5], 'view modify reason job delete', 'view reason job'],
  [[2, 4], 'view', 'view'],
  [[6], 'view job', 'view job'],
] as const)('Of modifications in %j owners may do: %s; managers: %s', (types, owners, managers) => {
  for (const type of types) {
    expect(recordActions(type, [UserRole.CLIENT]).join(' ')).toBe(owners);
    expect(recordActions(type, [UserRole.CLIENT, UserRole.MANAGER]).join(' ')).toBe(managers);
  }
});
