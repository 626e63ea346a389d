import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { changedFields } from '../../providers/screen/changed-fields';
import { ChoiceField } from './choice-field';
import { DateField } from './date-field';
import { ListField, eachRow } from './list-field';
import { TextField } from './text-field';
import { ValidSubmit } from './valid-submit';

@Component({
  imports: [ChoiceField, DateField, ListField, ReactiveFormsModule, TextField, ValidSubmit],
  template: `
    <form [formGroup]="form" (validSubmit)="saved.push(changed())">
      <text-field [control]="form.controls.name" label="Ship Name" message="Please enter a name" />
      <choice-field [control]="form.controls.type" label="Ship type" [choices]="['Bulk carrier', 'Tanker']" />
      <date-field [control]="form.controls.delivery" label="Date of delivery" message="Please enter a date" />
      <list-field [control]="form.controls.decks" label="Decks" addText="Add deck" />
      <button type="submit">Update</button>
    </form>
  `,
})
class ShipForm {
  readonly form = inject(NonNullableFormBuilder).group({
    name: ['', Validators.required],
    type: ['Reefer'],
    delivery: ['31/01/2019'],
    flag: ['FR'],
    decks: [['Main Deck'], eachRow((deck) => (deck ? undefined : 'Please name the deck'))],
  });
  readonly saved: unknown[] = [];
  readonly changed = () => changedFields(this.form);
}

describe('Forms', () => {
  async function show() {
    const fixture = TestBed.createComponent(ShipForm);
    await fixture.whenStable();
    const host: HTMLElement = fixture.nativeElement;
    const control = (caption: string) => {
      const label = [...host.querySelectorAll('label')].find(({ textContent }) => textContent.includes(caption));
      return host.querySelector(`#${label?.htmlFor}`) as HTMLInputElement;
    };
    const enter = async (caption: string, value: string, event = 'input') => {
      control(caption).value = value;
      control(caption).dispatchEvent(new Event(event));
      await fixture.whenStable();
    };
    const submit = async () => {
      host.querySelector<HTMLElement>('[type=submit]')?.click();
      await fixture.whenStable();
    };
    return { form: fixture.componentInstance, host, control, enter, submit, fixture };
  }

  it('say what is missing only when it is time, and put the cursor there', async () => {
    const { form, host, control, enter, submit } = await show();
    const cursor = vi.spyOn(control('Ship Name'), 'focus');
    expect(host.textContent).not.toContain('Please enter a name');
    await submit();
    expect(host.textContent).toContain('Please enter a name');
    await vi.waitFor(() => expect(cursor).toHaveBeenCalled());
    expect(form.saved).toEqual([]);
    await enter('Ship Name', 'NORDIC HERON');
    expect(host.textContent).not.toContain('Please enter a name');
    await submit();
    expect(form.saved).toEqual([{ name: 'NORDIC HERON' }]);
  });

  it('offer a stored text that the list lacks, and keep days as documents have them', async () => {
    const { form, control, enter, fixture } = await show();
    expect(control('Ship type').value).toBe('Reefer');
    expect(control('Date of delivery').value).toBe('2019-01-31');
    await enter('Date of delivery', '2020-02-29', 'change');
    expect(form.changed()).toEqual({ delivery: '29/02/2020' });
    form.form.disable();
    await fixture.whenStable();
    expect(control('Date of delivery').disabled).toBe(true);
  });

  it('do not take the "07" of a day for the year 7', async () => {
    const { form, host, enter, submit } = await show();
    await enter('Ship Name', 'NORDIC HERON');
    await enter('Date of delivery', '0007-11-02', 'change');
    await submit();
    expect(form.saved).toEqual([]);
    expect(host.textContent).toContain('Please enter a date');
    await enter('Date of delivery', '1967-11-02', 'change');
    await submit();
    expect(form.saved).toEqual([{ name: 'NORDIC HERON', delivery: '02/11/1967' }]);
  });

  it('do not leave out a day that is half typed when the Enter key saves them', async () => {
    const { form, host, control, enter, submit } = await show();
    await enter('Ship Name', 'NORDIC HERON');
    const day = control('Date of delivery');
    await enter('Date of delivery', '', 'change');
    Object.defineProperty(day, 'validity', { value: { badInput: true } });
    day.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await submit();
    expect(form.saved).toEqual([]);
    expect(host.textContent).toContain('Please enter a date');
  });

  it.each([
    ['month', true],
    ['day', false],
  ] as const)('put a day in words where the browser shows the %s first: %s', async (type, isShown) => {
    vi.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockReturnValue([{ type, value: '1' }]);
    const { host } = await show();
    expect(host.textContent.includes('31 January 2019')).toBe(isShown);
  });

  it('keep a list of texts, and say which of them needs another look', async () => {
    const { form, host, control, enter, submit, fixture } = await show();
    await enter('Ship Name', 'NORDIC HERON');
    const press = async (selector: string) => {
      host.querySelector<HTMLElement>(selector)?.click();
      await fixture.whenStable();
    };
    await press('list-field [role=group] > ion-button');
    await submit();
    expect([...host.querySelectorAll('list-field .message')].map(({ textContent }) => textContent)).toEqual([
      'Please name the deck',
    ]);
    await enter('2', 'Poop Deck');
    await submit();
    expect(form.saved.at(-1)).toMatchObject({ decks: ['Main Deck', 'Poop Deck'] });
    await press('.row ion-button');
    expect(form.changed()).toMatchObject({ decks: ['Main Deck'] });
    form.form.reset({ decks: ['Boat Deck'] });
    await fixture.whenStable();
    expect(control('1').value).toBe('Boat Deck');
    for (const isEditable of [false, true]) {
      form.form.controls.decks[isEditable ? 'enable' : 'disable']();
      await fixture.whenStable();
      expect(control('1').disabled).toBe(!isEditable);
    }
  });
});
