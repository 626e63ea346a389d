import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { UserRole, LDAP_USER_TYPE } from '../../models/app-constants/users';
import type { StoredValues } from '../../models/session/stored-values';
import { userData } from '../../models/session/user-data';
import { AppManagerProvider } from '../screen/app-manager';
import { encrypt } from '../server/cipher';
import { DbHelperProvider } from '../documents/db-helper';
import { InstalledAppProvider } from '../device/installed-app';
import { StorageProvider } from '../device/storage';
import { Sync1Provider } from '../synchronisation/sync1';
import { type Envelope, type Reply, listIn } from '../server/reply';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import type { Credentials } from './credentials';
import type { LoginAnswer } from './login-answer';
import { splitFullName } from './person-name';
import { Refusal, SLOW_CONNECTION, refusalOf } from '../server/refusal';
import { greetingFor, parseNonQualifiedUsers, rolesOfQualifications, rolesWithoutQualification } from '../rights/roles';
import { OwnedShip, channelsOfShips } from '../synchronisation/owned-ships';

const { ErrorMessage } = AppConstants;
const NO_SHIP_LIST = new Refusal('Something went wrong in client ship data', ErrorMessage.NO_NETWRK_FOUND_TITLE);
const NOT_ADMITTED = new Refusal(ErrorMessage.NOT_EXPERT, ErrorMessage.LOGIN_FAILED);

/** What a user may do, and for a ship owner the channels of the ships. */
interface Rights {
  readonly roles: readonly UserRole[];
  readonly shipChannels: readonly string[];
}

/** Signs users in, and keeps who they are and what they may do in the device's storage. */
@Injectable({ providedIn: 'root' })
export class SessionProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly installedApp = inject(InstalledAppProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);
  private readonly sync = inject(Sync1Provider);

  /** When it completes without a refusal, the session is stored; the greeting is for the user. */
  async doLogin(credentials: Credentials, remember: boolean): Promise<Refusal | { readonly greeting?: string }> {
    const reply = await this.sendCredentials(credentials);
    if (!reply.ok) return refusalOf(reply);
    const { data: answer, message } = reply.body.response ?? {};
    if (!answer) return new Refusal(message || ErrorMessage.SOME_THING_WRONG, ErrorMessage.LOGIN_FAILED);
    const rights = await this.handleLoginResponse(credentials.username, answer, message);
    if (rights instanceof Refusal) return rights;
    await this.saveToLocalStorage(credentials.username, answer, rights, remember);
    AppConstants.USERNAME = credentials.username;
    void this.createUserDocument(credentials.username, answer, rights.roles, remember);
    this.sync.initialSyncDone = false;
    return { greeting: greetingFor(rights.roles) };
  }

  /** Replaces the stored token and nothing else of the session. False when the server sends none. */
  async renewToken(credentials: Credentials): Promise<Refusal | boolean> {
    const reply = await this.sendCredentials(credentials);
    if (!reply.ok) return refusalOf(reply);
    const answer = reply.body.response?.data;
    if (answer) await this.storage.set('token', answer.token ?? '');
    return Boolean(answer);
  }

  private sendCredentials({ username, password }: Credentials): Promise<Reply<Envelope<LoginAnswer>>> {
    const request = {
      username: encrypt(username),
      password: encrypt(password),
      admin_channels: [`channel_${username}`],
    };
    return this.server.CallRestWebService<LoginAnswer>(AppConstants.LOGIN_ENDPOINT, request);
  }

  private async handleLoginResponse(username: string, answer: LoginAnswer, message = ''): Promise<Rights | Refusal> {
    const token = answer.token ?? '';
    if (answer.doUser) return { roles: [UserRole.DO], shipChannels: [] };
    switch (answer.userType) {
      case LDAP_USER_TYPE.ZL_CLIENT_USER:
        return this.callListOfShipsApiForClient(username, token);
      case LDAP_USER_TYPE.ZL_INTERNAL_USER:
      case LDAP_USER_TYPE.ZL_NONEXCLUSIVE_USER:
        return this.checkExpertOrNotInQualifDb(username, token);
      default:
        return new Refusal(message || ErrorMessage.NOT_EXPERT, ErrorMessage.LOGIN_FAILED);
    }
  }

  private async callListOfShipsApiForClient(username: string, token: string): Promise<Rights | Refusal> {
    const path = AppConstants.CLIENT_SHIP_LIST_ENDPOINT;
    const reply = await this.server.CallRestWebService<OwnedShip[]>(path, { username }, token);
    const ships = reply.ok && listIn<OwnedShip>(reply.body);
    return ships ? { roles: [UserRole.CLIENT], shipChannels: channelsOfShips(ships) } : NO_SHIP_LIST;
  }

  private async checkExpertOrNotInQualifDb(username: string, token: string): Promise<Rights | Refusal> {
    const path = AppConstants.QUALIF_USER_ROLE_CHECK_ENDPOINT;
    const reply = await this.server.CallRestWebService<string[]>(path, { username }, token);
    const words = reply.ok && listIn<string>(reply.body);
    if (!words) return SLOW_CONNECTION;
    if (words.length > 0) return { roles: rolesOfQualifications(words), shipChannels: [] };
    return this.checkExpertOrNotInVntorDb(username, token);
  }

  private async checkExpertOrNotInVntorDb(username: string, token: string): Promise<Rights | Refusal> {
    const reply = await this.server.CallRestWebServiceWithGet<string>(AppConstants.QUALIFUSER_READ_ENDPOINT, token);
    const users = reply.ok && parseNonQualifiedUsers(reply.body.response?.data);
    if (!users) return SLOW_CONNECTION;
    const roles = rolesWithoutQualification(username, users);
    return roles ? { roles, shipChannels: [] } : NOT_ADMITTED;
  }

  private async saveToLocalStorage(username: string, answer: LoginAnswer, rights: Rights, remember: boolean) {
    const { first_name, last_name } = splitFullName(answer.fullname ?? '');
    const session: Partial<StoredValues> = {
      rememberMeStateNew1: remember,
      username,
      email: (answer.email ?? '').toLowerCase(),
      user_role: rights.roles,
      first_name,
      last_name,
      client_ship_list: rights.shipChannels,
    };
    // Left by somebody who hasn't logged out, it would say that this user's ships have come.
    if ((await this.storage.get('username')) !== username) await this.storage.remove('synccompletedate');
    const keys = Object.keys(session) as (keyof typeof session)[];
    await Promise.all(keys.map((key) => this.storage.set(key, session[key])));
    // Whoever isn't to be remembered leaves nothing behind with which somebody else could go on.
    if (!remember) return this.storage.setForSession('token', answer.token ?? '');
    // It would stay where the one before it was, and that may have been for the session alone.
    await this.storage.remove('token');
    await this.storage.set('token', answer.token ?? '');
  }

  /** Leaves a trace of the login, which the next synchronisation sends to the server. */
  private async createUserDocument(
    username: string,
    answer: LoginAnswer,
    user_role: readonly UserRole[],
    remember: boolean,
  ): Promise<void> {
    const now = this.appManager.getCurrentTimeStamp();
    const app = await this.installedApp.getInfo();
    const trace = Object.assign(new userData(), {
      username,
      full_name: answer.fullname ?? '',
      remember: String(remember),
      token_expiry: String(answer.expiryTime ?? ''),
      login_timestamp: now,
      active: '1',
      terms_version: AppConstants.TERMS_VERSION,
      terms_accept_timestamp: now,
      app_version_code: String(app?.versionCode ?? ''),
      app_version_name: app?.name ?? '',
      user_role,
      cdt: now,
    });
    await this.database.createDocument(trace, '');
  }
}
