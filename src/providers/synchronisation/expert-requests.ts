import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { EMAIL_STATUS } from '../../models/app-constants/status';
import type { EmailToManagerModel } from '../../models/maintenance/email-to-manager-model';
import { StorageProvider } from '../device/storage';
import { DbHelperProvider } from '../documents/db-helper';
import { DeviceFacts } from '../device/device-facts';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { newDocumentId } from '../store/new-document';
import { Refused, isRefused } from '../store/refusals';
import { CommonQueue } from '../store/turns';
import type { Write } from '../store/writes';

/** Only where the server says so: "UNSUCCESSFUL" is none. */
const SUCCESS = /^\s*success/i;
/** In milliseconds; the server has a minute for each request. */
const LONGEST_SENDING = 5 * 60_000;

/**
 * Clients' requests for an expert. Each goes out from the device on which it was made until the server has taken it, and
 * never again: the device keeps a list of those that wait, since requests on other devices look the same.
 */
@Injectable({ providedIn: 'root' })
export class ExpertRequestsProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(DeviceFacts);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);
  /** The application's other windows have the same list. */
  private readonly turns = new CommonQueue('expert requests', LONGEST_SENDING);

  /**
   * Stores the request, with what it changes. It is "waiting" when the server hasn't taken it: the next synchronisation
   * tries again.
   */
  async send(request: EmailToManagerModel, changes: readonly Write[] = []): Promise<'sent' | 'waiting' | Refused> {
    const id = (request._id = newDocumentId());
    await this.turns.run(async () => this.keepWaiting([...(await this.waiting()), id]));
    const written = await this.database.writeTogether([{ create: request, parent: request.inspection_id }, ...changes]);
    if (isRefused(written)) {
      await this.turns.run(() => this.forget(id));
      return written;
    }
    await this.sendWaiting();
    return (await this.waiting()).includes(id) ? 'waiting' : 'sent';
  }

  sendWaiting(): Promise<void> {
    return this.turns.run(async () => {
      for (const id of await this.waiting()) {
        if (!this.device.isInternetAvaliable()) return;
        const request = await this.database.getRecordById(id, DocumentType.EMAIL_TO_MANAGER);
        if (request === 'fail' || request.user_id !== AppConstants.USERNAME || !(await this.isTaken(request))) continue;
        await this.forget(id);
        await this.database.changeDocument<EmailToManagerModel>(id, { status: EMAIL_STATUS.SENT });
      }
    });
  }

  /** Whether the server takes the request. */
  private async isTaken(request: EmailToManagerModel): Promise<boolean> {
    const token = await this.storage.get('token');
    if (!token) return false;
    const endpoint = AppConstants.GET_EMAIL_TO_MANAGER_ENDPOINT;
    const reply = await this.server.CallRestWebService(endpoint, emailOf(request), token);
    return reply.ok && SUCCESS.test(reply.body.response?.status ?? '');
  }

  private async waiting(): Promise<readonly string[]> {
    return (await this.storage.get('waitingExpertRequests')) ?? [];
  }

  private keepWaiting(ids: readonly string[]): Promise<void> {
    return this.storage.set('waitingExpertRequests', ids);
  }

  private async forget(id: string): Promise<void> {
    await this.keepWaiting((await this.waiting()).filter((waiting) => waiting !== id));
  }
}

function emailOf(request: EmailToManagerModel) {
  const { responsible_person } = request;
  return {
    shipName: request.ship_name,
    imoNumber: request.imo_number,
    zlRegisterNumber: request.ship_registration_number,
    fullName: responsible_person.full_name,
    position: responsible_person.position,
    phoneNumber: responsible_person.phone_number,
    emailAddress: responsible_person.email,
    portOfSurvey: request.portOfSurvey,
    proposedSurveyDate: request.proposedSurveyDate,
    emailRequester: request.emailRequester,
    phoneNumberRequester: request.phoneNumberRequester,
    emails: AppConstants.emailTestArray,
  };
}
