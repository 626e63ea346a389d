import { Capacitor } from '@capacitor/core';
import { FileTransfer } from '@capacitor/file-transfer';
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem';
import { b64toBlob, contentOf } from '../formats/base64';
import { contentType, fileName } from '../formats/file-kind';
import { requestAddress } from './request-address';

/** The application's own documents folder: every phone lets it write there without asking the user. */
const directory = Directory.Data;

/**
 * The phone's files below the application's documents folder, named by their full addresses. What fails rejects, and so
 * does an address that leads out of that folder.
 */
export class DeviceFiles {
  /** A phone that a browser plays keeps its files as Base64 text, and no address leads to them. */
  private readonly keepsText = Capacitor.convertFileSrc('/') === '/';
  private readonly arriving = new Map<string, Promise<void>>();

  private constructor(readonly root: `${string}/`) {}

  static async open(): Promise<DeviceFiles> {
    const { uri } = await Filesystem.getUri({ path: '', directory });
    return new DeviceFiles(`${uri.replace(/\/$/, '')}/`);
  }

  /** What lies at the address, if anything. */
  async find(address: string): Promise<'file' | 'directory' | undefined> {
    try {
      return (await Filesystem.stat(this.place(address))).type;
    } catch {
      return undefined;
    }
  }

  /** The names of the files in a folder. */
  async namesIn(folder: string): Promise<ReadonlySet<string>> {
    const { files } = await Filesystem.readdir(this.place(folder));
    return new Set(files.flatMap(({ name, type }) => (type === 'file' ? name : [])));
  }

  async createFolder(address: string): Promise<void> {
    await Filesystem.mkdir({ ...this.place(address), recursive: true });
  }

  /** In bytes. */
  async size(address: string): Promise<number> {
    if (this.keepsText) return b64toBlob(await this.read(address)).size;
    return (await Filesystem.stat(this.place(address))).size;
  }

  /** The content as Base64. */
  async read(address: string): Promise<string> {
    return (await Filesystem.readFile(this.place(address))).data as string;
  }

  /** Takes Base64 or a data address, and replaces an existing file. */
  async write(address: string, content: string): Promise<void> {
    try {
      await Filesystem.writeFile({ ...this.place(address), data: contentOf(content) });
    } catch (failure) {
      // What fitted of it would take the last space, which the store needs.
      await this.remove(address);
      throw failure;
    }
  }

  async readText(address: string): Promise<string> {
    return (await Filesystem.readFile({ ...this.place(address), encoding: Encoding.UTF8 })).data as string;
  }

  async writeText(address: string, text: string): Promise<void> {
    await Filesystem.writeFile({ ...this.place(address), data: text, encoding: Encoding.UTF8 });
  }

  async appendText(address: string, text: string): Promise<void> {
    await Filesystem.appendFile({ ...this.place(address), data: text, encoding: Encoding.UTF8 });
  }

  /** For texts that are too long to come as one message from the plugin. */
  async readLongText(address: string): Promise<string> {
    if (this.keepsText) return this.readText(address);
    const reply = await fetch(await this.webAddress(address), { cache: 'no-store' });
    if (!reply.ok) throw new Error(`${address} can't be read.`);
    return reply.text();
  }

  /** The file's address in the form that other applications and plugins understand. */
  async uri(address: string): Promise<string> {
    return (await Filesystem.getUri(this.place(address))).uri;
  }

  /** The same as a plain path. */
  async path(address: string): Promise<string> {
    return decodeURIComponent((await this.uri(address)).replace('file://', ''));
  }

  /** An address under which the web view shows the file. */
  async webAddress(address: string): Promise<string> {
    if (this.keepsText) return `data:${contentType(address)};base64,${await this.read(address)}`;
    return Capacitor.convertFileSrc(address);
  }

  /** The file appears when it has come whole. Whoever asks for it meanwhile waits for the same download. */
  download(url: string, address: string): Promise<void> {
    const arriving = this.arriving.get(address) ?? this.fetchWhole(url, address);
    this.arriving.set(address, arriving);
    return arriving.finally(() => this.arriving.delete(address));
  }

  /** Sends the file as the part "file" of a form. */
  async upload(address: string, url: string, headers: Record<string, string>): Promise<void> {
    const mimeType = contentType(address);
    const source = this.keepsText
      ? { path: fileName(address), blob: b64toBlob(await this.read(address), mimeType) }
      : { path: await this.uri(address) };
    const target = { url: requestAddress(url), fileKey: 'file' };
    await FileTransfer.uploadFile({ ...source, ...target, headers, mimeType, progress: true });
  }

  async remove(address: string): Promise<void> {
    await Filesystem.deleteFile(this.place(address)).catch(() => undefined);
  }

  private async fetchWhole(url: string, address: string): Promise<void> {
    const unfinished = `${address}.part`;
    try {
      await FileTransfer.downloadFile({ url: requestAddress(url), path: await this.uri(unfinished), progress: true });
      if (!(await this.size(unfinished))) throw new Error(`${url} is empty.`);
      await this.remove(address);
      await Filesystem.rename({ from: this.place(unfinished).path, to: this.place(address).path, directory });
    } finally {
      await this.remove(unfinished);
    }
  }

  private place(address: string): { path: string; directory: Directory } {
    const path = address.slice(this.root.length);
    if (!address.startsWith(this.root) || path.split('/').includes('..')) {
      throw new RangeError(`${address} lies outside the application's folder.`);
    }
    return { path, directory };
  }
}
