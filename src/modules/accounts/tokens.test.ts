import { getTokensForClaiming } from './claims';
import {
  _getTokensArrPK,
  compareTokens,
  getArchivedOrMergedTokens,
  getRawPatientToken,
  isAllSame,
  mobilenumberMasker,
} from './tokens';

const validRecord = { token: 'a', verified: true, accesstoken: 'key' };

it.each([
  ['+639175550150', '+639*****0150'],
  ['09175550150', '091****0150'],
  ['0917 555 0150', '0917 555 0150'],
  [undefined, ''],
])('masks %s as %s', (mobileNumber, maskedNumber) => {
  expect(mobilenumberMasker(mobileNumber)).toBe(maskedNumber);
});

it.each([
  [validRecord, false],
  [{ ...validRecord, token: 'merged' }, true],
  [{ ...validRecord, accesstoken: undefined }, true],
  [{ ...validRecord, accesstoken: '' }, false],
  [{ ...validRecord, verified: false }, true],
  [{ token: 'a' }, false],
])('checks whether %j is archived or merged: %s', (patientRecord, isArchived) => {
  const archivedRecords = getArchivedOrMergedTokens([patientRecord], { merged: '2031-05-01' });
  expect(archivedRecords).toEqual(isArchived ? [patientRecord] : []);
});

it.each([
  [[], [], true],
  [[validRecord, { token: 'b' }], [{ token: 'b' }, { ...validRecord, accesstoken: 'another' }], true],
  [[validRecord], [{ ...validRecord, accesstoken: undefined }], false],
  [[validRecord], [], false],
  [[validRecord], undefined, false],
])('compares %j with %j: same is %s', (a, b, isSame) => {
  expect(isAllSame(a, b)).toBe(isSame);
});

it('returns the previous list if the patient records are the same', () => {
  const previousRecords = [validRecord];
  expect(compareTokens(previousRecords, [{ ...validRecord }])).toBe(previousRecords);
  const changedRecords = [{ ...validRecord, verified: false }];
  expect(compareTokens(previousRecords, changedRecords)).toBe(changedRecords);
});

it.each([
  [validRecord, 'a'],
  [{}, ''],
  ['a', ''],
  [null, ''],
  [undefined, ''],
])('reads the token of %j as "%s"', (patientRecord, token) => {
  expect(getRawPatientToken(patientRecord)).toBe(token);
});

it('returns the filtered patient records as a list, and the last record of each token by token', () => {
  const lastRecord = { ...validRecord, accesstoken: 'another' };
  const patientRecords = [validRecord, { token: 'b' }, lastRecord];
  expect(_getTokensArrPK(patientRecords, ({ verified }) => Boolean(verified))).toEqual({
    tokenObjects: [validRecord, lastRecord],
    tokenObjectsPK: { a: lastRecord },
  });
});

it('returns the patient records that the account can’t use yet, and tokens without a record', () => {
  const unusableRecord = { token: 'b', verified: true };
  expect(getTokensForClaiming([validRecord, unusableRecord], ['b', 'c'])).toEqual([unusableRecord, { token: 'c' }]);
  expect(getTokensForClaiming()).toEqual([]);
});
