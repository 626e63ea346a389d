import { listIn } from './reply';

it.each([
  [{ data: [1] }, [1]],
  [{ data: null, status: 'SUCCESS' }, []],
  [{ data: '', status: 'SUCCESS' }, []],
  [{ status: 'SUCCESS' }, []],
  [{}, []],
  [{ status: 'REFUSED', message: 'No' }, undefined],
  [{ data: 'none' }, undefined],
])('the answer %o hands over the list %o', (response, expected) => {
  expect(listIn({ response })).toEqual(expected);
});
