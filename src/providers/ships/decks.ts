import { AppConstants } from '../../models/app-constants';
import { isASCII } from '../formats/text-checks';

const { ErrorMessage } = AppConstants;

/** What is wrong with a deck's name: it needs one of its own, whatever its capitals. */
export function mistakeInDeck(deck: string, index: number, decks: readonly string[]): string | undefined {
  const isTaken = decks.slice(0, index).some((other) => other.toLowerCase() === deck.toLowerCase());
  if (!deck || isTaken) return 'Please enter a valid deck details';
  return isASCII(deck) ? undefined : `${ErrorMessage.ONLY_ENGLISH_CHARA} in deck details`;
}
