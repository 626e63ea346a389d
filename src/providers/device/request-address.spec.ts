import { requestAddress } from './request-address';

describe('requestAddress', () => {
  it.each([
    ['https://files.example/fetch?filekey=Report/a b.pdf', 'https://files.example/fetch?filekey=Report/a%20b.pdf'],
    ['https://files.example/fetch?filekey=Report/a%20b.pdf', 'https://files.example/fetch?filekey=Report/a%20b.pdf'],
    ['https://files.example/fetch?filekey=%E9%u0416.pdf', 'https://files.example/fetch?filekey=%E9%u0416.pdf'],
    ['/filehandler/s3/upload/', `${location.origin}/filehandler/s3/upload/`],
  ])('escapes %s once', (address, requested) => {
    expect(requestAddress(address)).toBe(requested);
  });
});
