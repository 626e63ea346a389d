import { keepSignsPlain } from './plain-signs';

it('has fields take plainly what phones make of quotes, dashes and digits, but leaves a password alone', () => {
  keepSignsPlain();
  const typed = 'Captain’s “day–room” „aft“ «bow» ١٢٫٥ ۹';
  const read: string[] = [];
  for (const type of ['text', 'search', 'password']) {
    const field = Object.assign(document.createElement('input'), { type, value: typed });
    field.addEventListener('input', () => read.push(field.value));
    document.body.append(field);
    field.setSelectionRange(8, 8);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    expect(field.selectionStart).toBe(8);
  }
  const plain = `Captain's "day-room" "aft" "bow" 12,5 9`;
  expect(read).toEqual([plain, plain, typed]);
});
