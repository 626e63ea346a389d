import { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import { assignmentsIn, qualificationOf, resultsOf } from './assignment-texts';

it.each<[unknown, string]>([
  [[2, 3], 'expert , manager'],
  ['3,2', 'expert , manager'],
  [[1, 2], 'expert'],
  [[1, 3], 'manager'],
  ['manager', 'manager'],
  [1, 'digital office'],
  ['digital office', 'digital office'],
  [[0], 'expert'],
])('calls a user of the kind %j %s', (usertype, expected) => {
  expect(qualificationOf(Object.assign(new ShipAssignmentModel(), { usertype }))).toBe(expected);
});

it('tells from the answer who was refused, and lists nobody when there is none', () => {
  expect(resultsOf(['a@b.example##@##1##@##Unknown', 'c@d.example##@##0##@##Done'])).toEqual([
    { email: 'a@b.example', reason: 'Unknown', isRefused: true },
    { email: 'c@d.example', reason: 'Done', isRefused: false },
  ]);
  expect(resultsOf(undefined)).toEqual([]);
});

it('leaves out assignments that it cannot read', () => {
  expect(assignmentsIn(['{', 'null', '{"user_id":"emil"}'])).toEqual([{ user_id: 'emil' }]);
});
