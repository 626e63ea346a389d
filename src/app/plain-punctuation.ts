/** What phones and word processors write for the plain signs, each as long as its own. */
const PLAIN_SIGNS = [
  [/[\u2018\u2019]/g, "'"],
  [/[\u201c\u201d]/g, '"'],
  [/[\u2013\u2014]/g, '-'],
  [/\u00a0/g, ' '],
] as const;

/**
 * Has fields take "Captain's cabin" as it is typed: an iPhone makes a curly apostrophe of the plain one, which reports
 * don't take and searches wouldn't find.
 */
export function keepPunctuationPlain(): void {
  const write = ({ target }: Event) => {
    if (!isTextField(target)) return;
    const plain = PLAIN_SIGNS.reduce((text, [signs, plainSign]) => text.replace(signs, plainSign), target.value);
    if (plain === target.value) return;
    const { selectionStart } = target;
    target.value = plain;
    target.setSelectionRange(selectionStart, selectionStart);
  };
  // Before the field's own listeners read it.
  document.addEventListener('input', write, { capture: true });
}

function isTextField(target: EventTarget | null): target is HTMLInputElement | HTMLTextAreaElement {
  if (target instanceof HTMLInputElement) return ['text', 'search'].includes(target.type);
  return target instanceof HTMLTextAreaElement;
}
