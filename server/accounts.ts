import { createHmac, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

/** The numbers by which a ship is known; one of them may be missing. */
export interface ShipNumbers {
  registerNumber: string;
  imoNumber: string;
}

export interface Account {
  username: string;
  fullname: string;
  email: string;
  userType: 'ZL_INTERNAL_USER' | 'ZL_NONEXCLUSIVE_USER' | 'ZL_CLIENT_USER';
  /** Works in the digital office. */
  doUser: boolean;
  qualifications: ('EXPERT' | 'MANAGER')[];
  /** A ship owner's ships; others have none of their own. */
  ships: ShipNumbers[];
  /** See `hashPassword`. */
  password: string;
}

/** Works for the society, not for a ship owner. */
export function isStaff({ doUser, userType }: Account): boolean {
  return doUser || userType !== 'ZL_CLIENT_USER';
}

const derive = promisify<string, string, number, Buffer>(scrypt);

/** What is stored of a password: a random salt, and the key that both give. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${(await derive(password, salt, 32)).toString('hex')}`;
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const [salt = '', key = ''] = hash.split(':');
  return isSame((await derive(password, salt, 32)).toString('hex'), key);
}

/** Takes equally long however much of the text is right. */
function isSame(a: string, b: string): boolean {
  const [left, right] = [new TextEncoder().encode(a), new TextEncoder().encode(b)];
  return left.length === right.length && timingSafeEqual(left, right);
}

const TOKEN_LIFETIME = 24 * 60 * 60 * 1000;

/** Tokens and gateway passwords: signed with the server's secret, so that nothing about them has to be stored. */
export class Credentials {
  constructor(private readonly secret: string) {}

  /** A bearer token for one user: name and expiry, readable, and a signature. */
  issueToken(username: string, expiry = Date.now() + TOKEN_LIFETIME): { token: string; expiry: number } {
    const claim = `${Buffer.from(username).toString('base64url')}.${expiry}`;
    return { token: `${claim}.${this.sign('token', claim)}`, expiry };
  }

  /** The user to whom a token was issued, unless it is forged or has expired. */
  userOf(token: string): string | undefined {
    const [name = '', expiry = '', signature = ''] = token.split('.');
    const isValid = isSame(signature, this.sign('token', `${name}.${expiry}`)) && Number(expiry) > Date.now();
    return isValid ? Buffer.from(name, 'base64url').toString() : undefined;
  }

  gatewayPassword(username: string): string {
    return this.sign('gateway', username);
  }

  isGatewayPassword(username: string, password: string): boolean {
    return isSame(password, this.gatewayPassword(username));
  }

  /** Tells this server from one that starts afresh with an empty data folder. */
  get serverId(): string {
    return this.sign('server', '');
  }

  private sign(purpose: string, text: string): string {
    return createHmac('sha256', this.secret).update(`${purpose}:${text}`).digest('base64url');
  }
}
