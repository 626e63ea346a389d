import { handOver, packed } from './parcels';
import type { Revision } from './revision-graph';

const revision = (_id: string, weight: number) => ({ _id, text: 'x'.repeat(weight) }) as unknown as Revision;

describe('packed', () => {
  it.each([
    ['many small documents', Array.from({ length: 290 }, (_, number) => revision(`${number}`, 1000)), 3],
    ['each large document by itself', [revision('a', 1e6), revision('b', 1e6), revision('c', 10)], 3],
    ['the revisions of one document together', [revision('a', 1e6), revision('a', 10), revision('b', 10)], 2],
    ['nothing', [], 0],
  ])('sends %s', (_, revisions, parcels) => {
    expect(packed(revisions)).toHaveLength(parcels);
    expect(packed(revisions).flat()).toEqual(revisions);
  });
});

it('hands over everything but what the receiver takes offence at', async () => {
  const taken: number[] = [];
  const receive = async (numbers: readonly number[]) => {
    if (numbers.some((number) => number % 7 === 0)) throw new Error('odd');
    taken.push(...numbers);
  };
  const numbers = Array.from({ length: 20 }, (_, index) => index + 1);
  expect(await handOver(numbers, receive, () => true)).toEqual([7, 14]);
  expect(taken).toEqual(numbers.filter((number) => number % 7));
  await expect(handOver(numbers, receive, () => false)).rejects.toThrow('odd');
});
