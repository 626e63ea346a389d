import { mistakeInDeck } from './decks';

describe('mistakeInDeck', () => {
  it.each([
    [
      ['Main Deck', 'main deck'],
      [undefined, 'Please enter a valid deck details'],
    ],
    [
      ['A Deck ', 'A Deck'],
      [undefined, undefined],
    ],
    [
      ['', ' '],
      ['Please enter a valid deck details', undefined],
    ],
    [['Pont supérieur'], ['Please use only english characters in deck details']],
  ])('finds in %j', (decks, mistakes) => {
    expect(decks.map(mistakeInDeck)).toEqual(mistakes);
  });
});
