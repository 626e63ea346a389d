import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from './app-manager';
import { Saving } from './saving';

it('Nothing can be typed during a save: the form shows what was stored after it', async () => {
  const during = (work: () => Promise<unknown>) => work();
  TestBed.configureTestingModule({ providers: [{ provide: AppManagerProvider, useValue: { during } }] });
  const saving = TestBed.inject(Saving);
  const type = () => document.dispatchEvent(new Event('beforeinput', { cancelable: true }));
  expect(await saving.run(async () => [type()])).toEqual([false]);
  expect(type()).toBe(true);
});
