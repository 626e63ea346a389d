/** What the browser's chooser has delivered, if anything. The same file may be chosen again. */
export function chosenIn({ target }: Event): File | undefined {
  const chooser = target as HTMLInputElement;
  const file = chooser.files?.[0];
  chooser.value = '';
  return file;
}
