/** Whether any of the texts contains the search text, in any letter case. An absent text never matches. */
export function anyMatches(texts: readonly (string | null | undefined)[], searchText: string): boolean {
  const wanted = searchText.toLowerCase();
  return texts.some((text) => text?.toLowerCase().includes(wanted));
}
