const TAG_OTHER_THAN_BREAK_OR_BOLD = /<(?!\/?(br|b) ?\/?>)/gi;

/** A value as part of a message: shown letter by letter, whatever it holds. */
export function escapeMarkup(value: string): string {
  return value.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
}

/** A message in which line breaks and bold type work and all other markup is shown as text. */
export function messageMarkup(message: string): string {
  return message.replace(TAG_OTHER_THAN_BREAK_OR_BOLD, '&lt;');
}
