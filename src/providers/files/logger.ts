import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { NativeApiProvider } from './native-api';

type CounterName = keyof typeof AppConstants.loggerKey;
type Counters = Partial<Record<CounterName, unknown>>;

const LOGGER_PATH = `${AppConstants.IMAGE_MAIN_DIRECTORY}/${AppConstants.LOGGER_DEFAULT_FOLDER}/`;
/** The names after these join a file when they are first counted. */
const NEW_FILE_LENGTH = 18;

/** Keeps the times and counters of a synchronisation in a file on the phone. */
@Injectable({ providedIn: 'root' })
export class LoggerProvider {
  private readonly nativeApi = inject(NativeApiProvider);
  private lastUpdate: Promise<unknown> = Promise.resolve();

  /** What a new file holds. */
  readonly loggerKey: Counters = Object.fromEntries(
    Object.keys(AppConstants.loggerKey)
      .slice(0, NEW_FILE_LENGTH)
      .map((name) => [name, '']),
  );
  /** The file of this run; empty until there is one. */
  loggerFileName = '';

  async createFileForLogger(): Promise<void> {
    const name = this.setFileNameForlogger();
    const isWritten = await this.nativeApi.writeTextFile(this.pathOf(name), JSON.stringify(this.loggerKey));
    if (isWritten) this.loggerFileName = name;
  }

  setFileNameForlogger(): string {
    return `${Date.now()}.json`;
  }

  /** Updates follow each other, so that none is lost. */
  async updateLoggerFile(key: CounterName, value: unknown): Promise<void> {
    this.lastUpdate = this.lastUpdate.then(async () => {
      const counters = await this.readOnlyloggerFile();
      if (counters) await this.writeJSON({ ...counters, [key]: value });
    });
    await this.lastUpdate;
  }

  /** The counters so far; nothing without a readable file. */
  async readOnlyloggerFile(): Promise<Counters | undefined> {
    if (!this.loggerFileName) return undefined;
    try {
      return JSON.parse(await this.nativeApi.readTextFile(this.pathOf(this.loggerFileName))) as Counters;
    } catch {
      return undefined;
    }
  }

  async writeJSON(counters: Counters): Promise<void> {
    await this.nativeApi.writeTextFile(this.pathOf(this.loggerFileName), JSON.stringify(counters));
  }

  private pathOf(name: string): string {
    return this.nativeApi.main_directory_root + LOGGER_PATH + name;
  }
}
