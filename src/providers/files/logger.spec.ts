import { TestBed } from '@angular/core/testing';
import { NativeApiProvider } from './native-api';
import { LoggerProvider } from './logger';

it('keeps counters in their order, and loses none of two updates at once', async () => {
  const files = new Map<string, string>();
  const nativeApi = {
    main_directory_root: 'file:///data/',
    readTextFile: async (path: string) => files.get(path) ?? 'fail',
    writeTextFile: async (path: string, text: string) => Boolean(files.set(path, text)),
  };
  TestBed.configureTestingModule({ providers: [{ provide: NativeApiProvider, useValue: nativeApi }] });
  const logger = TestBed.inject(LoggerProvider);

  await logger.updateLoggerFile('total_pdf', 1);
  expect(files.size).toBe(0);

  await logger.createFileForLogger();
  await Promise.all([logger.updateLoggerFile('total_upload_fail', 2), logger.updateLoggerFile('total_pdf', 3)]);
  const [[path, text]] = files;
  expect(path).toMatch(/^file:\/\/\/data\/Vantor_V2\/Logger\/\d+\.json$/);
  const counters = Object.entries(JSON.parse(text) as object);
  expect(counters.length).toBe(19);
  expect(counters[0]).toEqual(['sync_start_time', '']);
  expect(counters[14]).toEqual(['total_pdf', 3]);
  expect(counters[18]).toEqual(['total_upload_fail', 2]);
});
