import { Component, inject, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NonNullableFormBuilder } from '@angular/forms';
import { AppConstants } from '../../models/app-constants';
import { ChosenFile, type FileEntry } from '../../models/pictures/chosen-file';
import { AppManagerProvider } from './app-manager';
import { changedFields } from './changed-fields';
import { KeptEntries, keepEntries } from './kept-entries';
import { NavigationProvider } from './navigation';

@Component({ template: '' })
class Check {
  readonly material = input.required<string>();
  private readonly builder = inject(NonNullableFormBuilder);
  readonly form = this.builder.group({
    result: 'Unknown',
    remark: 'Stored',
    decks: [['Main Deck']],
    photo: this.builder.control<FileEntry>(''),
  });

  constructor() {
    keepEntries(this.form, () => this.material() && `check ${this.material()}`);
  }
}

describe('Kept entries', () => {
  const showToast = vi.fn();
  const openAll = vi.fn(async () => undefined);
  /** More turns than the device's database takes. Counted, since a time runs out while the machine does something else. */
  const settle = async () => {
    for (let turn = 0; turn < 50; turn++) await new Promise((resolve) => setTimeout(resolve));
  };

  /** Like the application that starts anew: nobody has taken leave of the former one. */
  async function open(material: string, user = 'emil') {
    AppConstants.USERNAME = user;
    const fixture = TestBed.createComponent(Check);
    fixture.componentRef.setInput('material', material);
    await fixture.whenStable();
    await settle();
    const { form } = fixture.componentInstance;
    const enter = async (entries: Partial<ReturnType<typeof form.getRawValue>>) => {
      for (const [name, value] of Object.entries(entries)) {
        form.get(name)?.setValue(value);
        form.get(name)?.markAsDirty();
      }
      await settle();
    };
    return { fixture, form, enter, changed: () => changedFields(form) };
  }

  beforeEach(() => {
    showToast.mockClear();
    openAll.mockClear();
    TestBed.configureTestingModule({
      providers: [
        { provide: AppManagerProvider, useValue: { showToast } },
        { provide: NavigationProvider, useValue: { pathTo: async () => [], openAll } },
      ],
    });
  });

  it('come back to their user and record, files included, and leave the rest as it is stored', async () => {
    const photo = new ChosenFile('deck.jpg');
    const { enter } = await open('lead');
    await enter({ result: 'Contained', decks: ['Main Deck', 'Poop'] });
    await enter({ photo });

    for (const other of [await open('asbestos'), await open('lead', 'ada')]) expect(other.changed()).toEqual({});
    expect(showToast).not.toHaveBeenCalled();

    const { form, changed } = await open('lead');
    expect(changed()).toEqual({ result: 'Contained', decks: ['Main Deck', 'Poop'], photo });
    expect(form.value.photo).toBeInstanceOf(ChosenFile);
    expect(showToast).toHaveBeenCalledOnce();
  });

  it('include the photo that was being taken', async () => {
    const { form } = await open('lead');
    form.controls.photo.markAsPending();
    await settle();
    await TestBed.inject(KeptEntries).goBack(async () => 'deck.jpg');
    expect((await open('lead')).changed()).toEqual({ photo: new ChosenFile('deck.jpg') });
  });

  it.each([
    ['what is left when one form is saved', 1, 1],
    ['nothing when all forms are saved at once', 2, 0],
  ])('lead back to %s', async (_, saved, ways) => {
    const checks = [await open('cadmium'), await open('chromium')];
    for (const { enter } of checks) await enter({ remark: 'Behind the boiler' });
    for (const { form } of checks.slice(0, saved)) form.markAsPristine();
    await settle();
    await TestBed.inject(KeptEntries).goBack(async () => undefined);
    expect(openAll).toHaveBeenCalledTimes(ways);
  });

  it.each([
    ['saved', ({ form }: Awaited<ReturnType<typeof open>>) => form.markAsPristine()],
    ['thrown away', ({ fixture }: Awaited<ReturnType<typeof open>>) => fixture.destroy()],
  ])('are dropped once they are %s', async (_, end) => {
    const check = await open('mercury');
    await check.enter({ remark: 'Behind the boiler' });
    end(check);
    await settle();
    expect((await open('mercury')).changed()).toEqual({});
  });
});
