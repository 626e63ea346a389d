import { computed, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { PageName } from '../models/page-parameters';
import { NavigationProvider } from '../providers/screen/navigation';
import { BrowserAddress } from './browser-address';

describe('BrowserAddress', () => {
  const pages = signal<readonly PageName[]>([]);
  const overlays = signal(0);

  function show(stack: readonly PageName[], dialogs = 0): void {
    pages.set(stack);
    overlays.set(dialogs);
    TestBed.tick();
  }

  it('keeps the browser in the application, whatever is closed at once', async () => {
    const isAway = computed(() => pages().length + overlays() > 1 || pages()[0] !== 'DashboardPage');
    const navigation = { pages, isAway };
    TestBed.configureTestingModule({ providers: [{ provide: NavigationProvider, useValue: navigation }] });
    const entries = history.length;
    TestBed.inject(BrowserAddress);
    // A dialog may open with the first page.
    show(['DashboardPage'], 1);
    show(['DashboardPage']);
    await vi.waitFor(() => expect(history.state).toEqual({ isAbove: false }));
    show(['DashboardPage', 'LegalsPage'], 1);
    expect(location.hash).toBe('#/legals');
    expect(history.length).toBe(entries + 1);

    const back = vi.spyOn(history, 'back');
    show(['DashboardPage']);
    show(['ShipSearchPage']);
    await vi.waitFor(() => expect(location.hash).toBe('#/ship-search'));
    expect(back).toHaveBeenCalledOnce();

    const pressed = vi.fn();
    document.addEventListener('backbutton', pressed);
    show(['DashboardPage', 'ShipCreationPage']);
    history.back();
    await vi.waitFor(() => expect(pressed).toHaveBeenCalledOnce());
    await vi.waitFor(() => expect(location.hash).toBe('#/ship-creation'));

    location.hash = '#/dashboard';
    await vi.waitFor(() => expect(location.hash).toBe('#/ship-creation'));
    history.back();
    await vi.waitFor(() => expect(pressed).toHaveBeenCalledTimes(2));
  });
});
