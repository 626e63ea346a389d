import { AppConstants } from '../../models/app-constants';
import { fetchFileUrl, fetchFileUrlFromS3Url } from './file-address';

it('escapes a file key as the file handler reads it, and only once', () => {
  AppConstants.BASE_URL = 'https://files.example/';
  const address = 'https://files.example/filehandler/s3/fetch?filekey=';
  expect(fetchFileUrl('app_images/a b+é€.jpg')).toBe(`${address}app_images/a%20b+%E9%u20AC.jpg`);
  const report = 'https://storage.example/bucket/reports/IHM%20manual+é.pdf';
  expect(fetchFileUrlFromS3Url(report)).toBe(`${address}reports/IHM%20manual+%E9.pdf`);
});
