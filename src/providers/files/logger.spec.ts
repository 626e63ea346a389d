import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { DeviceFiles } from '../device/device-files';
import { LoggerProvider } from './logger';

it('keeps counters in their order, and loses none of two updates at once', async () => {
  const texts = new Map<string, string>();
  const files = {
    root: 'file:///data/',
    find: async (file: string) => (texts.has(file) ? 'file' : undefined),
    readText: async (file: string) => texts.get(file),
    writeText: async (file: string, text: string) => void texts.set(file, text),
  };
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  vi.spyOn(DeviceFiles, 'open').mockResolvedValue(files as unknown as DeviceFiles);
  const logger = TestBed.inject(LoggerProvider);

  await logger.updateLoggerFile('total_pdf', 1);
  expect(texts.size).toBe(0);

  await logger.createFileForLogger();
  await Promise.all([logger.updateLoggerFile('total_upload_fail', 2), logger.updateLoggerFile('total_pdf', 3)]);
  const [[file, text]] = texts;
  expect(file).toMatch(/^file:\/\/\/data\/Vantor_V2\/Logger\/\d+\.json$/);
  const counters = Object.entries(JSON.parse(text) as object);
  expect(counters).toHaveLength(19);
  expect([counters[0], counters[14], counters[18]]).toEqual([
    ['sync_start_time', ''],
    ['total_pdf', 3],
    ['total_upload_fail', 2],
  ]);
});
