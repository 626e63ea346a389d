import { Injectable, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { liesBelow } from './own-address';
import type { Envelope, Reply } from './reply';

type Headers = Record<string, string>;

/** The maintenance notice, as it is kept in its bucket. */
export interface TickerMessage {
  readonly isTickerEnable: boolean;
  readonly ticker_message: string;
  readonly isPlanned: boolean;
  readonly planned_message: string;
}

type TickerResult = { readonly status: true; readonly message: TickerMessage } | { readonly status: false };

const APP_UPDATE_TIMEOUT = 500000;
const SLOW_ENDPOINTS: readonly string[] = [AppConstants.GENERATE_REPORTS, AppConstants.SHIP_SEARCH_ENDPOINT];

/** Every request that the application sends. Nothing here is shown to the user, tried again or thrown. */
@Injectable({ providedIn: 'root' })
export class WebServiceHelperProvider {
  /** Stays as configured when the server names another address for the files of a run. */
  readonly apiUrl = AppConstants.BASE_URL;

  /** Rises when the server no longer accepts the user's token. */
  readonly refusedTokens = signal(0);

  CallRestWebService<Data>(path: string, body: unknown, token?: string): Promise<Reply<Envelope<Data>>> {
    const request = { method: 'POST', headers: jsonHeaders(token), body: JSON.stringify(body) };
    return this.watch(token, send(this.apiUrl + path, request, timeoutOf(path), readJson<Envelope<Data>>));
  }

  CallRestWebServiceWithGet<Data>(path: string, token?: string): Promise<Reply<Envelope<Data>>> {
    const request = { headers: jsonHeaders(token) };
    return this.watch(token, send(this.apiUrl + path, request, timeoutOf(path), readJson<Envelope<Data>>));
  }

  /** The token goes along to the server's own addresses only. */
  CallRestWebServiceWithGetForImageDownload(address: string, token?: string): Promise<Reply<Blob>> {
    const isOwn = [this.apiUrl, AppConstants.BASE_URL].some((root) => liesBelow(root, address));
    const headers = jsonHeaders(isOwn ? token : undefined);
    return send(address, { headers }, AppConstants.REQUEST_TIMEOUT_REPORT, (reply) => reply.blob());
  }

  /** The token is added to the given headers. */
  CallRestWebServiceForImageUpload(
    path: string,
    body: FormData,
    headers: Headers,
    token?: string,
  ): Promise<Reply<Envelope>> {
    Object.assign(headers, bearer(token));
    const request = { method: 'POST', headers, body };
    const reply = send(this.apiUrl + path, request, AppConstants.REQUEST_TIMEOUT_REPORT, readJson<Envelope>);
    return this.watch(token, reply);
  }

  /** Asks the app-update service, which signs its callers in by name and password. */
  CallRestAppUpdateWebService<Answer>(path: string, body: unknown): Promise<Reply<Answer>> {
    const credentials = btoa(`${AppConstants.APP_UPDATE_USER}:${AppConstants.APP_UPDATE_PASSWORD}`);
    const headers = { ...jsonHeaders(), Authorization: `Basic ${credentials}` };
    const request = { method: 'POST', headers, body: JSON.stringify(body) };
    return send(AppConstants.MYNAVOREL_APP_UPDATE_URL + path, request, APP_UPDATE_TIMEOUT, readJson<Answer>);
  }

  /** Reads the maintenance notice. */
  async getJsonFromS3(key: string): Promise<TickerResult> {
    if (!key) return { status: false };
    const bucket = AppConstants.OBJECT_STORAGE_URL + AppConstants.S3_BUCKET_NAME_FOR_TICKER;
    const path = key.split('/').map(encodeURIComponent).join('/');
    const reply = await send(`${bucket}/${path}`, { cache: 'no-cache' }, undefined, readJson<TickerMessage>);
    return reply.ok ? { status: true, message: reply.body } : { status: false };
  }

  /** Reads a VSCP template, "CargoShip.json" for instance. */
  getJSON<Template>(fileName: string): Promise<Reply<Template>> {
    return send(AppConstants.VSCP_TEMPLATES_PATH + fileName, {}, undefined, readJson<Template>);
  }

  private async watch<Body>(token: string | undefined, sent: Promise<Reply<Body>>): Promise<Reply<Body>> {
    const reply = await sent;
    if (token && !reply.ok && reply.status === 401) this.refusedTokens.update((count) => count + 1);
    return reply;
  }
}

function timeoutOf(path: string): number {
  return SLOW_ENDPOINTS.includes(path) ? AppConstants.REQUEST_TIMEOUT_REPORT : AppConstants.REQUEST_TIMEOUT_COMMON;
}

function bearer(token?: string): Headers {
  return token ? { Authorization: `Bearer ${token}` } : {};
}

function jsonHeaders(token?: string): Headers {
  return { 'Content-Type': AppConstants.APPLICATION_JSON, ...bearer(token) };
}

async function readJson<Body>(reply: Response): Promise<Body> {
  const body = (await reply.json()) as Body;
  if (!body) throw new TypeError('The answer is empty.');
  return body;
}

async function send<Body>(
  address: string,
  request: RequestInit,
  timeout: number | undefined,
  read: (reply: Response) => Promise<Body>,
): Promise<Reply<Body>> {
  try {
    const signal = timeout === undefined ? undefined : AbortSignal.timeout(timeout);
    const reply = await fetch(address, { ...request, signal });
    if (reply.ok) return { ok: true, body: await read(reply) };
    const body = (await reply.json().catch(() => undefined)) as Envelope | null | undefined;
    // Without a connection, the browser's service worker answers in the server's place.
    if (reply.status === 504 && !body) return { ok: false, timedOut: false };
    return { ok: false, timedOut: false, status: reply.status, body };
  } catch (failure) {
    return { ok: false, timedOut: failure instanceof DOMException && failure.name === 'TimeoutError' };
  }
}
