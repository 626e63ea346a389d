import { decrypt } from '../server/cipher';

/** The server's answer: where a user finds documents, files and notices. */
export interface SyncInfo {
  /** Address of the document database, and the name to sign in with: encrypted, then escaped. */
  readonly param1?: string;
  readonly param2?: string;
  /** The password there, encrypted. */
  readonly param3?: string;
  /** The server's base address for files; empty when it is the configured one. */
  readonly param4?: string;
  /** Key of the maintenance notice. */
  readonly param5?: string;
}

/** The same, readable. */
export interface SyncParameters {
  readonly gatewayUrl: string;
  readonly gatewayUser: string;
  readonly gatewayPassword: string;
  readonly baseUrl: string;
  readonly noticeKey: string;
}

/** `undefined` when a part of it can't be read. */
export function readSyncInfo(info: SyncInfo): SyncParameters | undefined {
  const { param1 = '', param2 = '', param3 = '', param4 = '', param5 = '' } = info;
  const gatewayUrl = decrypt(unescaped(param1));
  const gatewayUser = decrypt(unescaped(param2));
  const gatewayPassword = decrypt(param3);
  if (!gatewayUrl || !gatewayUser || !gatewayPassword) return undefined;
  return { gatewayUrl, gatewayUser, gatewayPassword, baseUrl: param4, noticeKey: param5 };
}

function unescaped(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return '';
  }
}
