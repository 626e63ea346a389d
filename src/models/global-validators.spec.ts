import { FormControl, Validators } from '@angular/forms';
import { GlobalValidators } from './global-validators';

describe('GlobalValidators', () => {
  it.each<[keyof typeof GlobalValidators, string[], string[]]>([
    ['Allow_All_Regex', ['Deck 1', ''], ['5 $', '{', 'a}', 'Müller', 'Deck – 1']],
    ['Allow_All_Regexy', ['12345X', 'a\tb'], ['123 45', 'é']],
    ['Allow_NumbrsWithPlusSign', ['+33 (0)1-23 45'], ['12a', '12.3']],
    ['Allow_Only_Alphbts', ['Ada Lovelace'], ['Anne-Marie', "O'Neil", 'Ada 2', 'René']],
    [
      'EMAIL_REGEX',
      ['a.b@ship.example', 'jörg@mail.ship.example', '"any thing"@ship.example', 'a@[999.1.1.1]'],
      ['a..b@ship.example', 'a@ship', 'a@ship.e', 'a b@ship.example', '@ship.example', 'a@b@ship.example'],
    ],
  ])('%s lets the right texts through', (name, accepted, refused) => {
    const isValid = (text: string) => new FormControl(text, Validators.pattern(GlobalValidators[name])).valid;
    expect(accepted.filter((text) => !isValid(text))).toEqual([]);
    expect(refused.filter(isValid)).toEqual([]);
  });
});
