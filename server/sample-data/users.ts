import type { Account } from '../accounts.ts';
import { Status } from '../../src/models/app-constants/status';
import { UserRole } from '../../src/models/app-constants/users';
import { FLEET, OWNERS } from './fleet.ts';

export const SAMPLE_PASSWORD = 'vantor';

export interface SampleUser extends Omit<Account, 'password' | 'ships'> {
  /** What the user is, in a few words. */
  description: string;
  title: 'Mr' | 'Mrs';
  roles: UserRole[];
  /** The ships on which the user works, by name. */
  worksOn: string[];
  /** Whether the digital office lets the user work without a qualification; nobody else stands in its list. */
  admission?: Status;
  /** A ship owner's company. */
  company?: keyof typeof OWNERS;
}

const STAFF: Pick<SampleUser, 'userType' | 'doUser' | 'qualifications'> = {
  userType: 'ZL_INTERNAL_USER',
  doUser: false,
  qualifications: [],
};

export const SAMPLE_USERS: readonly SampleUser[] = [
  {
    ...STAFF,
    username: 'dora',
    title: 'Mrs',
    fullname: 'Dora Lindqvist',
    email: 'dora@zelmar.example',
    description: 'digital office: sets up ships and inspections, assigns them to people',
    roles: [UserRole.DO],
    doUser: true,
    worksOn: FLEET.slice(0, 10).map(({ name }) => name),
  },
  {
    ...STAFF,
    username: 'emil',
    title: 'Mr',
    fullname: 'Emil Haas',
    email: 'emil@zelmar.example',
    description: 'hazmat expert: checks and samples on board',
    roles: [UserRole.EXPERT],
    qualifications: ['EXPERT'],
    worksOn: ['Norrland Tern', 'Norrland Heron', 'Calder Amber', 'Fulmar Resolve', 'Kestrel Bay'],
  },
  {
    ...STAFF,
    username: 'ines',
    title: 'Mrs',
    fullname: 'Ines Duarte',
    email: 'ines@zelmar.example',
    description: 'hazmat expert who has no ships yet',
    roles: [UserRole.EXPERT],
    qualifications: ['EXPERT'],
    worksOn: [],
  },
  {
    ...STAFF,
    username: 'mara',
    title: 'Mrs',
    fullname: 'Mara Quinn',
    email: 'mara@zelmar.example',
    description: 'IHM manager: follows inspections and their reports',
    roles: [UserRole.MANAGER],
    qualifications: ['MANAGER'],
    worksOn: ['Norrland Tern', 'Norrland Plover', 'Calder Opal', 'Stella Serena'],
  },
  {
    ...STAFF,
    username: 'tess',
    title: 'Mrs',
    fullname: 'Tess Okafor',
    email: 'tess@zelmar.example',
    description: 'hazmat expert and IHM manager',
    roles: [UserRole.EXPERT, UserRole.MANAGER],
    qualifications: ['EXPERT', 'MANAGER'],
    worksOn: ['Norrland Tern', 'Calder Amber', 'Calder Opal', 'Calder Jade', 'Stella Serena', 'Stella Marina'],
  },
  {
    ...STAFF,
    username: 'nils',
    title: 'Mr',
    fullname: 'Nils Aker',
    email: 'nils@harbourlabs.example',
    description: 'expert without a qualification of his own, admitted by the digital office',
    roles: [UserRole.EXPERT],
    userType: 'ZL_NONEXCLUSIVE_USER',
    admission: Status.ACTIVE,
    worksOn: ['Fulmar Resolve', 'Port Ellery'],
  },
  {
    ...STAFF,
    username: 'jonas',
    title: 'Mr',
    fullname: 'Jonas Petri',
    email: 'jonas@harbourlabs.example',
    description: 'the same, but logs in only once the digital office has renewed the admission',
    roles: [UserRole.EXPERT],
    userType: 'ZL_NONEXCLUSIVE_USER',
    admission: Status.INACTIVE,
    worksOn: [],
  },
  owner('olof', 'Mr', 'norrland'),
  owner('grace', 'Mrs', 'calder'),
  owner('marco', 'Mr', 'tirreno'),
];

function owner(username: string, title: SampleUser['title'], company: keyof typeof OWNERS): SampleUser {
  return {
    username,
    title,
    fullname: OWNERS[company].contact,
    email: OWNERS[company].email,
    description: `ship owner: keeps up the inventories of ${OWNERS[company].company}`,
    roles: [UserRole.CLIENT],
    userType: 'ZL_CLIENT_USER',
    doUser: false,
    qualifications: [],
    worksOn: [],
    company,
  };
}
