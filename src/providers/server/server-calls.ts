import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { StorageProvider } from '../device/storage';
import { Refusal, refusalOf } from './refusal';
import { type Envelope, type Reply, listIn } from './reply';
import { WebServiceHelperProvider } from './web-service-helper';

const { ErrorMessage } = AppConstants;
const { SUCCESS } = AppConstants.ApiSuccessMessage;

/** What the server says about something that it has done, and what it hands over with it. */
export interface Done {
  readonly message: string;
  readonly data: unknown;
}

/** Asks the REST server something as the logged-in user. */
@Injectable({ providedIn: 'root' })
export class ServerCalls {
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  /**
   * Completes with the data of the answer when `isExpected` accepts it, else with the refusal for the user to read. A
   * request with a body is a POST.
   */
  async ask<Data>(path: string, isExpected: (data: unknown) => data is Data, body?: unknown): Promise<Data | Refusal> {
    const reply = await this.send(path, body);
    if (!reply.ok) return refusalOf(reply);
    const { data } = reply.body.response ?? {};
    return isExpected(data) ? data : refusalIn(reply.body);
  }

  /** The same for a list. */
  async list(path: string, body: unknown): Promise<readonly object[] | Refusal> {
    const reply = await this.send(path, body);
    return reply.ok ? (listIn<object>(reply.body) ?? refusalIn(reply.body)) : refusalOf(reply);
  }

  /** Has the server do something: its success counts, whatever data comes with it. */
  async tell(path: string, body: unknown): Promise<Done | Refusal> {
    const reply = await this.send(path, body);
    if (!reply.ok) return refusalOf(reply);
    const { status, message = '', data } = reply.body.response ?? {};
    return status === SUCCESS ? { message, data } : refusalIn(reply.body);
  }

  private async send(path: string, body: unknown): Promise<Reply<Envelope>> {
    const token = await this.storage.get('token');
    return body === undefined
      ? this.server.CallRestWebServiceWithGet(path, token)
      : this.server.CallRestWebService(path, body, token);
  }
}

function refusalIn({ response }: Envelope): Refusal {
  return new Refusal(response?.message || ErrorMessage.SOME_THING_WRONG);
}

export function isRecord(data: unknown): data is Readonly<Record<string, unknown>> {
  return typeof data === 'object' && data !== null && !Array.isArray(data);
}

export function isText(data: unknown): data is string {
  return typeof data === 'string';
}
