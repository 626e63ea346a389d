import { keepPunctuationPlain } from './plain-punctuation';

it('has fields take what an iPhone makes of quotes and dashes, but leaves a password alone', () => {
  keepPunctuationPlain();
  const read: string[] = [];
  for (const type of ['text', 'search', 'password']) {
    const field = Object.assign(document.createElement('input'), { type, value: 'Captain’s “day–room”' });
    field.addEventListener('input', () => read.push(field.value));
    document.body.append(field);
    field.setSelectionRange(8, 8);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    expect(field.selectionStart).toBe(8);
  }
  expect(read).toEqual([`Captain's "day-room"`, `Captain's "day-room"`, 'Captain’s “day–room”']);
});
