/** What phones and word processors write for the plain signs, each as long as its own. */
const PLAIN_SIGNS = [
  [/[\u2018-\u201a]/g, "'"],
  [/[\u201c-\u201e\u00ab\u00bb]/g, '"'],
  [/[\u2013\u2014]/g, '-'],
  [/\u00a0/g, ' '],
  // The decimal comma of Arabic and Persian phones.
  [/\u066b/g, ','],
] as const;
const ARABIC_AND_PERSIAN_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]/g;

/**
 * Has fields take "Captain's cabin" and "12" as they are typed: an iPhone makes a curly apostrophe of the plain one, and
 * some number pads have digits of their own. Reports don't take them, and searches wouldn't find them.
 */
export function keepSignsPlain(): void {
  const write = ({ target }: Event) => {
    if (!isTextField(target)) return;
    const text = withPlainSigns(target.value);
    if (text === target.value) return;
    const { selectionStart } = target;
    target.value = text;
    target.setSelectionRange(selectionStart, selectionStart);
  };
  // Before the field's own listeners read it.
  document.addEventListener('input', write, { capture: true });
}

function withPlainSigns(typed: string): string {
  const text = typed.replace(ARABIC_AND_PERSIAN_DIGITS, (digit) => String(digit.charCodeAt(0) % 16));
  return PLAIN_SIGNS.reduce((text, [signs, plainSign]) => text.replace(signs, plainSign), text);
}

function isTextField(target: EventTarget | null): target is HTMLInputElement | HTMLTextAreaElement {
  if (target instanceof HTMLInputElement) return ['text', 'search'].includes(target.type);
  return target instanceof HTMLTextAreaElement;
}
