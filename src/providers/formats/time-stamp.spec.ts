import { chagneDateFormat, getCurrentTimeStamp, timeAgo, timeStampAfter } from './time-stamp';

describe('time stamps', () => {
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  it('have a fixed width and the hours of a whole day', () => {
    vi.useFakeTimers({ now: new Date(2024, 0, 2, 13, 4, 5) });
    expect(getCurrentTimeStamp()).toBe('2024-01-02 13:04:05');
    vi.setSystemTime(new Date(2024, 0, 2, 0, 4, 5));
    expect(getCurrentTimeStamp()).toBe('2024-01-02 00:04:05');
  });

  it('follow those of older records, whatever the clock says and the records hold', () => {
    vi.useFakeTimers({ now: new Date(2024, 0, 2, 13, 4, 5) });
    const odd = [{}, { cdt: '' }, { cdt: null as unknown as string }, { cdt: '2024-01-02 10:00:00' }];
    expect(timeStampAfter(odd)).toBe('2024-01-02 13:04:05');
    expect(timeStampAfter([{ cdt: '2024-01-02 23:59:59' }, ...odd])).toBe('2024-01-03 00:00:00');
  });

  it.each([
    ['2027-10-31 02:50:00', '2027-10-31 02:50:01'],
    ['2027-10-31 02:59:59', '2027-10-31 03:00:00'],
  ])('follow %s in the hour that comes twice, when clocks go back', (cdt, next) => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    vi.useFakeTimers({ now: new Date('2027-10-31T02:10:00+01:00') });
    expect(getCurrentTimeStamp()).toBe('2027-10-31 02:10:00');
    expect(timeStampAfter([{ cdt }])).toBe(next);
  });

  it('are shown as a date', () => {
    const shown = ['2024-01-02 23:59:59', '2024-01-02', new Date(2024, 0, 2), '02/01/2024', '', undefined];
    expect(shown.map(chagneDateFormat)).toEqual(['02/01/2024', '02/01/2024', '02/01/2024', '02/01/2024', '', '']);
  });

  it.each([
    ['11:59:30', 'moment'],
    ['12:00:30', 'moment'],
    ['11:59:00', '1 minute'],
    ['11:00:01', '59 minutes'],
    ['11:00:00', '1 hour'],
  ])('tell how long ago today %s was: %s', (time, expected) => {
    vi.useFakeTimers({ now: new Date('2024-03-10T12:00:00+02:00') });
    expect(timeAgo(`2024-03-10T${time}+02:00`)).toBe(`Last Sync \n${expected} ago`);
  });

  it.each([
    [23 * 60 + 59, '23 hours'],
    [24 * 60, '1 day'],
    [47 * 60, '1 day'],
    [48 * 60, '2 days'],
  ])('tell that %i minutes are %s', (minutes, expected) => {
    expect(timeAgo(new Date(Date.now() - minutes * 60_000).toISOString())).toContain(`\n${expected} ago`);
  });
});
