import { md5 } from './md5';

// printf 'Zoë: 42' | md5sum
it('names a text as every other device does', () => {
  expect(md5('Zoë: 42')).toBe('8fcdebeee0b736ac9df20942c495dcec');
});
