import { doctorNameCreator } from './doctorName';
import { birthdateValidator, mobileNumberValidator, prefillNumber, prepMobileNumber } from './personChecks';
import { userMaker } from './userMaker';

it.each<[Parameters<typeof doctorNameCreator>, string]>([
  [[' Ana Reyes '], 'Dr. Ana Reyes'],
  [['Dr. Ana Reyes'], 'Dr. Ana Reyes'],
  [['Dr. Ana Reyes', false, true], 'Ana Reyes'],
  [['Tessaline Laboratory', true], 'Tessaline Laboratory'],
  [[' '], ''],
])('makes of the name %j "%s"', (given, name) => {
  expect(doctorNameCreator(...given)).toBe(name);
});

it('takes the best that is known of a person', () => {
  const person = { id: 'a', displayname: '', name: 'Ana', profile_url: '', avatar: 'ana.png', gender: 0, sex: 1 };
  expect(userMaker(person)).toMatchObject({ _id: 'a', name: 'Ana', avatar: 'ana.png', gender: 0 });
});

it.each([
  ['+639171234567', true],
  ['+63917123456', false],
  ['+4915112345678', true],
  ['09171234567', false],
])('tells whether %s can be a mobile number: %s', (number, isValid) => {
  expect(mobileNumberValidator(number)).toBe(isValid);
});

it.each([
  ['09171234567', '9171234567'],
  ['639171234567', '9171234567'],
  ['+639171234567', '639171234567'],
])('offers the phone’s own number %s as %s', async (own, offered) => {
  expect(await prefillNumber(async () => own)).toBe(offered);
  expect(prepMobileNumber('+63', '9171234567')).toBe('+639171234567');
});

it('takes neither an empty text nor an unreadable one for a birthdate', () => {
  expect(['1990-02-28', '', undefined, 'soon'].map(birthdateValidator)).toEqual([true, false, false, false]);
});
