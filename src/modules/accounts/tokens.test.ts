import { getArchivedOrMergedTokens, isAllSame, mobilenumberMasker } from './tokens';

const valid = { token: 'a', verified: true, accesstoken: 'key' };

it.each([
  ['+639175550150', '+639*****0150'],
  ['09175550150', '091****0150'],
  ['0917 555 0150', '0917 555 0150'],
  [undefined, ''],
])('masks %s as %s', (number, masked) => {
  expect(mobilenumberMasker(number)).toBe(masked);
});

it.each([
  [valid, false],
  [{ ...valid, token: 'merged' }, true],
  [{ ...valid, accesstoken: undefined }, true],
  [{ ...valid, accesstoken: '' }, false],
  [{ ...valid, verified: false }, true],
  [{ token: 'a' }, false],
])('counts %j as archived or merged: %s', (record, counts) => {
  expect(getArchivedOrMergedTokens([record], { merged: '2031-05-01' })).toEqual(counts ? [record] : []);
});

it.each([
  [[], [], true],
  [[valid, { token: 'b' }], [{ token: 'b' }, { ...valid, accesstoken: 'another' }], true],
  [[valid], [{ ...valid, accesstoken: undefined }], false],
  [[valid], [], false],
  [[valid], undefined, false],
])('compares %j with %j: same is %s', (a, b, same) => {
  expect(isAllSame(a, b)).toBe(same);
});
