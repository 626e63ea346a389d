import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { EmailToManagerModel } from '../../models/maintenance/email-to-manager-model';
import { DbHelperProvider } from '../documents/db-helper';
import { StorageProvider } from '../device/storage';
import { WebServiceHelperProvider } from '../server/web-service-helper';

/** What on-board checks set off elsewhere. */
@Injectable({ providedIn: 'root' })
export class OnboardInspectionProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  /** Sends a client's request for sampling by an expert; true when the server has accepted it. */
  async sendMailToManagerOnline(request: EmailToManagerModel): Promise<boolean> {
    const token = await this.storage.get('token');
    if (!token) return false;
    const endpoint = AppConstants.GET_EMAIL_TO_MANAGER_ENDPOINT;
    const reply = await this.server.CallRestWebService(endpoint, emailOf(request), token);
    const isAccepted = reply.ok && /success/i.test(reply.body.response?.status ?? '');
    // Marked as sent, so that it can't go out twice.
    if (isAccepted) await this.database.changeDocument(request._id, { status: AppConstants.EMAIL_STATUS.SENT });
    return isAccepted;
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
