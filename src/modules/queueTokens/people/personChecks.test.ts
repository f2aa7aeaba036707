import { doctorNameCreator } from './doctorName';
import { birthdateValidator, mobileNumberValidator, prefillNumber, prepMobileNumber } from './personChecks';
import { userMaker } from './userMaker';

it.each<[Parameters<typeof doctorNameCreator>, string]>([
  [[' Ana Reyes '], 'Dr. Ana Reyes'],
  [['Dr. Ana Reyes'], 'Dr. Ana Reyes'],
  [['Dr. Ana Reyes', false, true], 'Ana Reyes'],
  [['Tessaline Laboratory', true], 'Tessaline Laboratory'],
  [[' '], ''],
])('converts the doctor’s name %j to "%s"', (nameArguments, displayName) => {
  expect(doctorNameCreator(...nameArguments)).toBe(displayName);
});

it('creates a user from the filled fields of a person', () => {
  const person = { id: 'a', displayname: '', name: 'Ana', profile_url: '', avatar: 'ana.png', gender: 0, sex: 1 };
  expect(userMaker(person)).toMatchObject({ _id: 'a', name: 'Ana', avatar: 'ana.png', gender: 0 });
});

it.each([
  ['+639171234567', true],
  ['+63917123456', false],
  ['+4915112345678', true],
  ['09171234567', false],
])('checks whether %s can be a mobile number: %s', (number, isValid) => {
  expect(mobileNumberValidator(number)).toBe(isValid);
});

it.each([
  ['09171234567', '9171234567'],
  ['639171234567', '9171234567'],
  ['+639171234567', '639171234567'],
])('converts the phone’s number %s to %s for the text field', async (phoneNumber, fieldValue) => {
  expect(await prefillNumber(async () => phoneNumber)).toBe(fieldValue);
  expect(prepMobileNumber('+63', '9171234567')).toBe('+639171234567');
});

it('rejects an empty and an invalid birthdate', () => {
  expect(['1990-02-28', '', undefined, 'soon'].map(birthdateValidator)).toEqual([true, false, false, false]);
});
