import { spreadNewVal } from './values';

it('creates an entry for each name, with the same value or a new one from a function', () => {
  const names = { first: 'name', last: 'surname' };
  expect(spreadNewVal('error', names, false)).toEqual({ error_name: false, error_surname: false });
  const lists = spreadNewVal('files', names, () => []);
  expect(lists.files_name).not.toBe(lists.files_surname);
});
