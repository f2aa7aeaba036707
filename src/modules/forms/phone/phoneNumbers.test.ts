import { checkPhoneNumber, checkWithoutPicker, preValidator } from './phoneNumbers';

const invalid = 'Please enter a valid mobile number';

it.each([
  ['0917 123 4567', '+639171234567'],
  ['9171234567', '+639171234567'],
  [' 917-123-4567 ', '+639171234567'],
  ['+63 917 123 4567', '+639171234567'],
  ['+63 (0917) 123 4567', '+639171234567'],
  ['63 917 123 4567', '+639171234567'],
  ['(+63) 917 123 4567', '+639171234567'],
  // As an iPhone copies it from its contacts.
  ['\u202d0917 123 4567\u202c', '+639171234567'],
  // In use, but missing from the library's lists.
  ['9041234567', '+639041234567'],
  ['0900 123 4567', '+639001234567'],
  ['+63 913 123 4567', '+639131234567'],
  ['09401234567', '+639401234567'],
  ['09801234567', '+639801234567'],
  ['09821234567', '+639821234567'],
  ['09411234567', '+639411234567'],
])('reads the Philippine number %j', (typed, formattedNumber) => {
  expect(checkPhoneNumber(typed, { countryCode: 'PH' })).toEqual({
    code: '63',
    countryCode: 'PH',
    number: formattedNumber.slice(3),
    formattedNumber,
    value: formattedNumber,
    valid: true,
    validatorErrorMessage: '',
  });
});

it.each([
  ['+1 917 555 1234', 'PH', 'US', '1', '+19175551234'],
  ['917 555 1234', 'US', 'US', '1', '+19175551234'],
  ['+65 9123 4567', 'PH', 'SG', '65', '+6591234567'],
  ['+63 917 123 4567', 'US', 'PH', '63', '+639171234567'],
  ['0063 917 123 4567', 'SG', 'PH', '63', '+639171234567'],
])('gives %j, typed under %s, to the country %s', (typed, chosen, countryCode, code, formattedNumber) => {
  const result = checkPhoneNumber(typed, { countryCode: chosen });
  expect(result).toMatchObject({ valid: true, countryCode, code, formattedNumber });
  // The form checks once more what the field has found.
  expect(checkPhoneNumber(result.value, result)).toEqual(result);
});

it.each([
  ['', invalid, '', ''],
  ['+', invalid, '+', '+'],
  ['917 123', invalid, '917 123', '+63917 123'],
  ['+63917123', invalid, '917123', '+63917123'],
  ['0904 123 456', invalid, '0904 123 456', '+630904 123 456'],
  ['+95 9 123', invalid, '+95 9 123', '+95 9 123'],
  ['call me', invalid, 'call me', '+63call me'],
  ['(02) 8123 4567', 'Unsupported number', '(02) 8123 4567', '+63(02) 8123 4567'],
])('refuses %j and keeps what was typed', (typed, validatorErrorMessage, number, value) => {
  expect(checkPhoneNumber(typed, {})).toEqual({
    code: '63',
    countryCode: 'PH',
    number,
    value,
    formattedNumber: '',
    valid: false,
    validatorErrorMessage,
  });
});

it.each([
  ['0917 123 4567', true],
  ['+1 917 555 1234', false],
  ['917', false],
])('takes %j where only Philippine numbers are: %s', (typed, valid) => {
  const asked = { strictCountryCode: 'PH', strictCode: '63', strictCodeErrorMessage: 'Philippine numbers only' };
  expect(checkPhoneNumber(typed, asked)).toMatchObject({
    valid,
    code: '63',
    countryCode: 'PH',
    validatorErrorMessage: valid ? '' : 'Philippine numbers only',
  });
});

it.each([
  ['0904 123 4567', 'PH', true],
  ['(02) 8123 4567', 'PH', true],
  ['(02) 8123 4567', 'SG', false],
  ['', 'PH', false],
])('knows %j for a number of %s: %s', (number, countryCode, isNumber) => {
  expect(preValidator(number, countryCode)).toBe(isNumber);
});

it.each([
  ['(909) 555-1234', 'the account’s own', '+19095551234'],
  ['(909) 555-1235', 'a Philippine one', '+639095551235'],
  ['213 373 4253', 'one from its country', '+12133734253'],
  ['+1 416 555 1234', 'one with its calling code', '+14165551234'],
  ['+65 9123 4567', 'none', ''],
])('takes %j, without a picker and with an account from California, for %s', (typed, _, formattedNumber) => {
  const check = (number: string) => checkWithoutPicker(number, '+19095551234', {});
  const result = check(typed);
  expect(result.formattedNumber).toBe(formattedNumber);
  // The page is opened once more.
  if (formattedNumber) expect(check(result.number)).toEqual(result);
});

it('takes the test account only where it may sign in', () => {
  globalThis.tessalineSettings = { ...globalThis.tessalineSettings, testMobileNumber: '+639990000001' };
  jest.isolateModules(() => {
    const fresh = require('./phoneNumbers') as typeof import('./phoneNumbers');
    expect(fresh.checkPhoneNumber('0999 000 0001', {})).toMatchObject({ valid: false, validatorErrorMessage: invalid });
    expect(fresh.checkPhoneNumber('0999 000 0001', { allowTestAccount: true })).toMatchObject({ valid: true });
  });
});
