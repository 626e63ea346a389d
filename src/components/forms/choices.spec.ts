import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NonNullableFormBuilder } from '@angular/forms';
import { ChoiceButtons } from './choice-buttons';
import { QuantityField } from './quantity-field';
import { TickButtons } from './tick-buttons';

@Component({
  imports: [ChoiceButtons, QuantityField, TickButtons],
  template: `
    @let fields = form.controls;
    <choice-buttons label="Condition" [control]="fields.condition" [choices]="[0, 1, 2]" />
    <tick-buttons label="Fibre type" [control]="fields.fibres" [choices]="['Chrysotile', 'Amosite', 'Crocidolite']" />
    <quantity-field label="Estimate" [control]="fields.estimate" [unit]="fields.unit" [units]="['KG', 'g']" />
    <quantity-field takesText label="Result" [control]="fields.result" [unit]="fields.unit" [units]="['KG', 'g']" />
  `,
})
class Findings {
  readonly form = inject(NonNullableFormBuilder).group({
    condition: [1 as number | ''],
    fibres: ['Amosite, Wool'],
    estimate: [''],
    result: [''],
    unit: ['litres'],
  });
}

describe('Choices in sight', () => {
  async function show() {
    const fixture = TestBed.createComponent(Findings);
    await fixture.whenStable();
    const host: HTMLElement = fixture.nativeElement;
    const press = async (text: string) => {
      [...host.querySelectorAll('label')].find(({ textContent }) => textContent.trim() === text)?.click();
      await fixture.whenStable();
    };
    const type = (field: number, text: string) => {
      const input = host.querySelectorAll('.quantity > input')[field] as HTMLInputElement;
      input.value = text;
      input.dispatchEvent(new Event('input'));
      return input.value;
    };
    return { fixture, host, press, type, form: fixture.componentInstance.form };
  }

  it('take one or several entries, and keep what the list lacks', async () => {
    const { form, press, host } = await show();
    await press('0');
    await press('Chrysotile');
    await press('Amosite');
    expect(form.getRawValue()).toMatchObject({ condition: 0, fibres: 'Chrysotile, Wool', unit: 'litres' });
    expect(host.querySelector('quantity-field')?.textContent).toContain('litres');
  });

  it('turn a comma into a point, but leave a text as it is', async () => {
    const { form, type, fixture, host } = await show();
    expect([type(0, '2,5'), type(1, '<0,1')]).toEqual(['2.5', '<0,1']);
    expect(form.getRawValue()).toMatchObject({ estimate: '2.5', result: '<0,1' });
    form.controls.unit.disable();
    await fixture.whenStable();
    expect(host.querySelector('.unit')?.textContent).toBe('litres');
  });
});
