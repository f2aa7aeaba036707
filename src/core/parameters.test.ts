import { getParameterByName } from './parameters';

it.each([
  ['?token=a%2Bb+c&token=d', 'a+b c'],
  ['https://any.example/?tokens=1&token=2#token=3', '2'],
  ['?token', ''],
  ['?token=&more', ''],
  ['?my[token]=1', null],
  ['?token=%zz', null],
  ['', null],
])('finds the parameter "token" in "%s"', (url, expectedValue) => {
  expect(getParameterByName('token', url)).toBe(expectedValue);
});
