import { TestBed } from '@angular/core/testing';
import { SearchInputComponent } from './search-input';

async function show(inputs: { searchKey?: string; data?: string[]; isdisable?: boolean }) {
  const fixture = TestBed.createComponent(SearchInputComponent);
  const set = async (changed: typeof inputs) => {
    for (const [name, value] of Object.entries(changed)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  await set({ data: ['Deck 1', 'Deck 2', 'Main Deck'], isdisable: true, ...inputs });

  const host: HTMLElement = fixture.nativeElement;
  const field = host.querySelector('input') as HTMLInputElement;
  const sent: string[] = [];
  fixture.componentInstance.onBlurEvent.subscribe(({ value }) => sent.push(value));
  const send = async (event: Event, target: Element = field) => {
    target.dispatchEvent(event);
    await fixture.whenStable();
  };
  return {
    set,
    field,
    sent,
    focus: () => send(new Event('focus')),
    blur: () => send(new Event('blur')),
    type: (value: string) => send(Object.assign(new Event('input'), {}), Object.assign(field, { value })),
    press: (key: string) => send(new KeyboardEvent('keydown', { key })),
    choices: () => [...host.querySelectorAll('[role=option]')].map((option) => option.textContent.trim()),
    pick: (index: number) => send(new MouseEvent('mousedown'), host.querySelectorAll('[role=option]')[index]),
  };
}

describe('SearchInputComponent', () => {
  it.each([
    ['DECK 1', ['Deck 1']],
    ['main', ['Main Deck']],
    ['', ['Deck 1', 'Deck 2', 'Main Deck']],
    ['hold', []],
  ])('suggests for "%s" the choices that contain it', async (text, choices) => {
    const input = await show({});
    await input.focus();
    await input.type(text);
    expect(input.choices()).toEqual(choices);
  });

  it('sends a picked choice at once and again when the field is left', async () => {
    const input = await show({});
    await input.focus();
    await input.pick(2);
    expect(input.field.value).toBe('Main Deck');
    expect(input.choices()).toEqual([]);
    await input.blur();
    expect(input.sent).toEqual(['Main Deck', 'Main Deck']);
  });

  it('picks by arrow keys and Enter', async () => {
    const input = await show({});
    await input.focus();
    for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'Enter']) await input.press(key);
    expect(input.sent).toEqual(['Deck 2']);
  });

  it('sends any other text, and marks a field that is left empty', async () => {
    const input = await show({});
    await input.focus();
    await input.type('Poop');
    await input.blur();
    expect(input.field.ariaInvalid).toBe('false');
    await input.type('');
    await input.blur();
    expect(input.field.ariaInvalid).toBe('true');
    expect(input.sent).toEqual(['Poop', '']);
  });

  it('keeps what was typed when only the choices change, and follows a new text from outside', async () => {
    const input = await show({ searchKey: 'Deck 1' });
    await input.type('Deck 12');
    await input.set({ data: ['Hold'] });
    expect(input.field.value).toBe('Deck 12');
    await input.set({ searchKey: 'Hold', isdisable: false });
    expect(input.field.value).toBe('Hold');
    expect(input.field.disabled).toBe(true);
  });
});
