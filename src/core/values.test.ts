import { spreadNewVal } from './values';

it('gives every name the same value, or each its own', () => {
  const names = { first: 'name', last: 'surname' };
  expect(spreadNewVal('error', names, false)).toEqual({ error_name: false, error_surname: false });
  const lists = spreadNewVal('files', names, () => []);
  expect(lists.files_name).not.toBe(lists.files_surname);
});
