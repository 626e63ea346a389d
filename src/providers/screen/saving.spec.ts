import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from './app-manager';
import { Saving } from './saving';

function prepare(): Saving {
  const during = (work: () => Promise<unknown>) => work();
  TestBed.configureTestingModule({ providers: [{ provide: AppManagerProvider, useValue: { during } }] });
  return TestBed.inject(Saving);
}

it('Nothing can be typed during a save: the form shows what was stored after it', async () => {
  const saving = prepare();
  const type = () => document.dispatchEvent(new Event('beforeinput', { cancelable: true }));
  expect(await saving.run(async () => [type()])).toEqual([false]);
  expect(type()).toBe(true);
});

it('A second press meets nothing that the save has brought, however long that took', async () => {
  vi.useFakeTimers();
  const saved = prepare().run(() => new Promise((resolve) => setTimeout(resolve, 450)));
  await vi.advanceTimersByTimeAsync(450);
  await saved;
  const shield = document.body.lastElementChild as HTMLElement;
  expect(shield.style.position).toBe('fixed');
  await vi.advanceTimersByTimeAsync(500);
  expect(shield.isConnected).toBe(false);
  vi.useRealTimers();
});
