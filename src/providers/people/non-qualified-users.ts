import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import type { PageResults } from '../../models/page-parameters';
import { Refusal } from '../server/refusal';
import { ServerCalls, isText } from '../server/server-calls';
import { NonQualifiedUser, parseNonQualifiedUsers } from '../rights/roles';

const { ErrorMessage } = AppConstants;

type Users = readonly NonQualifiedUser[];
type Admission = PageResults['AddNonQualifUserPopupPage'];

/** What the server answers to a change of the list. */
export interface ChangedList {
  readonly message: string;
  /** The list from now on, if the server tells. */
  readonly users?: Users;
}

/** The digital office's list of experts and managers who work without a qualification. The server alone keeps it. */
@Injectable({ providedIn: 'root' })
export class NonQualifiedUsersProvider {
  private readonly server = inject(ServerCalls);

  /** Those who are admitted at present. */
  async fetchNonQualifUserFromServer(): Promise<Users | Refusal> {
    const list = await this.server.ask(AppConstants.QUALIFUSER_READ_ENDPOINT, isText);
    return list instanceof Refusal ? list : (admittedUsers(list) ?? new Refusal(ErrorMessage.SOME_THING_WRONG));
  }

  addNonQualifUserFromServer({ email, userType }: Admission): Promise<ChangedList | Refusal> {
    // The server takes the roles as texts.
    const user = { userName: email, userType: userType.map(String), status: Status.ACTIVE, comments: '', zlOffice: '' };
    return this.change(AppConstants.QUALIFUSER_CREATE_ENDPOINT, user);
  }

  deleteNonQualifUserFromServer(username: string): Promise<ChangedList | Refusal> {
    return this.change(AppConstants.QUALIFUSER_DELETE_ENDPOINT, { username });
  }

  private async change(path: string, change: object): Promise<ChangedList | Refusal> {
    const done = await this.server.tell(path, change);
    return done instanceof Refusal ? done : { message: done.message, users: admittedUsers(done.data) };
  }
}

function admittedUsers(list: unknown): Users | undefined {
  const users = isText(list) ? parseNonQualifiedUsers(list) : undefined;
  return users?.filter(({ status }) => Number(status) === Status.ACTIVE);
}
