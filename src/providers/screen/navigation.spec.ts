import { Component, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import type { PageName } from '../../models/page-parameters';
import { NavigationProvider, PAGE_LOADER, PageStack } from './navigation';

@Component({ selector: 'any-page', template: '' })
class AnyPage {}

type Params = Record<string, unknown>;

/** A stack like the framework's: pages are elements in the document until they are taken off. */
class StackInMemory implements PageStack {
  readonly views: { element: HTMLElement; params: Params }[] = [];

  async push(_component: Type<unknown>, params: Params): Promise<boolean> {
    this.views.push({ element: document.body.appendChild(document.createElement('div')), params });
    return true;
  }

  async insertPages(_index: number, pages: { component: Type<unknown>; componentProps: Params }[]): Promise<boolean> {
    for (const { component, componentProps } of pages) await this.push(component, componentProps);
    return true;
  }

  async setRoot(component: Type<unknown>, params: Params): Promise<boolean> {
    for (const view of this.views.splice(0)) view.element.remove();
    return this.push(component, params);
  }

  async removeIndex(index: number, count = 1): Promise<boolean> {
    for (const view of this.views.splice(index, count)) view.element.remove();
    return true;
  }

  getByIndex = async (index: number) => this.views[index];
  getActive = async () => this.views.at(-1);
}

describe('NavigationProvider', () => {
  /** The pages whose code is held back until `arrive` is called. */
  let slow: Partial<Record<PageName, Promise<void>>>;
  let arrive: () => void;
  let navigation: NavigationProvider;
  let stack: StackInMemory;

  const holdBack = (name: PageName): void => {
    slow[name] = new Promise((resolve) => (arrive = resolve));
  };

  beforeEach(async () => {
    slow = {};
    const loader = async (name: PageName) => {
      await slow[name];
      return AnyPage;
    };
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), { provide: PAGE_LOADER, useValue: loader }] });
    navigation = TestBed.inject(NavigationProvider);
    stack = new StackInMemory();
    navigation.useStack(stack);
    await navigation.setRoot('DashboardPage');
  });

  it('opens one page for two quick taps', async () => {
    await Promise.all([navigation.push('AssignShipsPage'), navigation.push('GenerateQrcodePage')]);
    expect(navigation.pages()).toEqual(['DashboardPage', 'AssignShipsPage']);
  });

  it('drops a page whose code arrives after its opener has gone', async () => {
    await navigation.push('AssignShipsPage');
    holdBack('GenerateQrcodePage');
    const late = navigation.push('GenerateQrcodePage');
    await navigation.pop();
    arrive();
    await late;
    expect(navigation.pages()).toEqual(['DashboardPage']);
  });

  it('lets the latest of several new roots win', async () => {
    holdBack('LegalsPage');
    const late = navigation.setRoot('LegalsPage');
    await navigation.setRoot('LoginPage');
    arrive();
    await late;
    expect(navigation.pages()).toEqual(['LoginPage']);
  });

  it('opens a dialog anew although the last one was closed before its code had come', async () => {
    const progress = { message: 'Synchronizing', type: 'SYNC_IMG' } as const;
    const closing = new AbortController();
    holdBack('ProgressPopupPage');
    const closed = navigation.openModal('ProgressPopupPage', progress, { signal: closing.signal });
    closing.abort();
    void navigation.openModal('ProgressPopupPage', progress, { signal: new AbortController().signal });
    arrive();
    expect(await closed).toBeUndefined();
    await vi.waitFor(() => expect(navigation.overlays()).toBe(1));
  });

  it('closes exactly the page that asks, once', async () => {
    await navigation.push('AssignShipsPage');
    await navigation.push('GenerateQrcodePage');
    const page = stack.views[1].element;
    await Promise.all([navigation.close(page), navigation.close(page)]);
    expect(navigation.pages()).toEqual(['DashboardPage', 'GenerateQrcodePage']);
  });

  it('replaces a page', async () => {
    await navigation.push('AssignShipsPage');
    await navigation.push('GenerateQrcodePage');
    await navigation.replace('ScanQrcodePage');
    expect(navigation.pages()).toEqual(['DashboardPage', 'AssignShipsPage', 'ScanQrcodePage']);
  });

  it('hands a result to the page that waits for it, and nothing when the other page is left without one', async () => {
    const picked = navigation.visit('PopoverPage', {});
    await vi.waitFor(() => expect(navigation.pages()).toContain('PopoverPage'));
    await navigation.close(stack.views[1].element, 'EU_SRR');
    expect(await picked).toBe('EU_SRR');

    const left = navigation.visit('PopoverPage', {});
    await vi.waitFor(() => expect(navigation.pages()).toContain('PopoverPage'));
    await navigation.pop();
    expect(await left).toBeUndefined();
  });

  it.each<[PageName, PageName]>([
    ['LegalsPage', 'DashboardPage'],
    ['LoginPage', 'LoginPage'],
  ])('going back from %s with nothing beneath it shows %s', async (root, shown) => {
    await navigation.setRoot(root as 'LegalsPage');
    await navigation.pop();
    expect(navigation.pages()).toEqual([shown]);
  });
});
