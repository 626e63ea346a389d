import { TestBed } from '@angular/core/testing';
import { DeviceFacts } from '../../providers/device/device-facts';
import { WebServiceHelperProvider } from '../../providers/server/web-service-helper';
import { TickerComponent } from './ticker';

const TEXTS = { ticker_message: 'Slow today', planned_message: ': closed on Sunday' };

describe('TickerComponent', () => {
  it.each([
    ['the strip alone when both are on', true, { isTickerEnable: true, isPlanned: true }, 'Slow today'],
    ['the covering notice', true, { isTickerEnable: false, isPlanned: true }, 'Information: closed on Sunday'],
    ['nothing when both are off', true, {}, ''],
    ['nothing when the notice can’t be read', true, undefined, ''],
    ['nothing without a connection', false, { isTickerEnable: true }, ''],
  ])('shows %s', async (_, isOnline, flags, shown) => {
    const answer = flags ? { status: true, message: { ...TEXTS, ...flags } } : { status: false };
    TestBed.configureTestingModule({
      providers: [
        { provide: DeviceFacts, useValue: { isInternetAvaliable: () => isOnline } },
        { provide: WebServiceHelperProvider, useValue: { getJsonFromS3: async () => answer } },
      ],
    });
    const fixture = TestBed.createComponent(TickerComponent);
    await fixture.whenStable();
    expect(fixture.nativeElement.textContent.trim()).toBe(shown);
  });
});
