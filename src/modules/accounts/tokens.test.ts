import { getTokensForClaiming } from './claims';
import {
  _getTokensArrPK,
  compareTokens,
  getArchivedOrMergedTokens,
  getRawPatientToken,
  isAllSame,
  mobilenumberMasker,
} from './tokens';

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

it('keeps the former list while nothing in it has changed', () => {
  const former = [valid];
  expect(compareTokens(former, [{ ...valid }])).toBe(former);
  const next = [{ ...valid, verified: false }];
  expect(compareTokens(former, next)).toBe(next);
});

it.each([
  [valid, 'a'],
  [{}, ''],
  ['a', ''],
  [null, ''],
  [undefined, ''],
])('reads the token of %j as "%s"', (record, token) => {
  expect(getRawPatientToken(record)).toBe(token);
});

it('lists records with an index, in which the last of each token stands', () => {
  const other = { ...valid, accesstoken: 'another' };
  expect(_getTokensArrPK([valid, { token: 'b' }, other], ({ verified }) => Boolean(verified))).toEqual({
    tokenObjects: [valid, other],
    tokenObjectsPK: { a: other },
  });
});

it('offers to claim what the account can’t use, and tokens that it doesn’t know', () => {
  const half = { token: 'b', verified: true };
  expect(getTokensForClaiming([valid, half], ['b', 'c'])).toEqual([half, { token: 'c' }]);
  expect(getTokensForClaiming()).toEqual([]);
});
