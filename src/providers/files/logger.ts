import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { FOLDERS } from '../../models/app-constants/device';
import { loggerKey } from '../../models/app-constants/logger-key';
import { DeviceFiles } from '../device/device-files';
import { Queue } from '../store/turns';

type CounterName = keyof typeof loggerKey;
type Counters = Partial<Record<CounterName, unknown>>;

const FOLDER = `${FOLDERS.IMAGE_MAIN_DIRECTORY}/${FOLDERS.LOGGER_DEFAULT_FOLDER}/`;
/** The names after these join a file when they are first counted. */
const NEW_FILE_LENGTH = 18;

/** Keeps the times and counters of a synchronisation in a file on the phone. In a browser nothing happens. */
@Injectable({ providedIn: 'root' })
export class LoggerProvider {
  /** Updates follow each other, so that none is lost. */
  private readonly turns = new Queue();

  /** What a new file holds. */
  readonly loggerKey: Counters = Object.fromEntries(
    Object.keys(loggerKey)
      .slice(0, NEW_FILE_LENGTH)
      .map((name) => [name, '']),
  );
  /** The file of this run; empty until there is one. */
  loggerFileName = '';

  createFileForLogger(): Promise<void> {
    return this.inTurn(async () => {
      const name = this.setFileNameForlogger();
      const files = await DeviceFiles.open();
      if (await files.find(files.root + FOLDER + name)) return;
      await files.writeText(files.root + FOLDER + name, JSON.stringify(this.loggerKey));
      this.loggerFileName = name;
    });
  }

  setFileNameForlogger(): string {
    return `${Date.now()}.json`;
  }

  updateLoggerFile(key: CounterName, value: unknown): Promise<void> {
    return this.inTurn(async () => {
      const counters = await this.readOnlyloggerFile();
      if (counters) await this.writeJSON({ ...counters, [key]: value });
    });
  }

  /** The counters so far; nothing without a file. */
  async readOnlyloggerFile(): Promise<Counters | undefined> {
    if (!this.loggerFileName) return undefined;
    const files = await DeviceFiles.open();
    return JSON.parse(await files.readText(files.root + FOLDER + this.loggerFileName)) as Counters;
  }

  async writeJSON(counters: Counters): Promise<void> {
    const files = await DeviceFiles.open();
    await files.writeText(files.root + FOLDER + this.loggerFileName, JSON.stringify(counters));
  }

  /** A file that can't be written or read changes nothing: whoever counts goes on. */
  private inTurn(job: () => Promise<void>): Promise<void> {
    if (!Capacitor.isNativePlatform()) return Promise.resolve();
    return this.turns.run(job).catch(() => undefined);
  }
}
