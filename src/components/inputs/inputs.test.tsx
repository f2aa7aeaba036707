/*
 * Tests the inputs mostly as a user meets them: they are rendered, found by role and accessible
 * name, and operated with simulated clicks and typing. Small wrapper components hold the state for
 * inputs that take their value from a parent. The style and calendar helpers are called directly,
 * without rendering.
 */
import { sandbox } from '@test/sandbox';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { PixelRatio } from 'react-native';

import { MAX_FONT_SIZE_MULTIPLIER } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { Dates, DatesZeroBased } from './calendarNames';
import { Field } from './Field';
import { Switch } from './Switch';
import { textInputStyle } from './TextInput';
import { useTextInputBorderColor } from './textFieldStyle';

it('a text field has its label as name, accepts text and logs the touch in analytics', async () => {
  const onChangeText = jest.fn();
  render(<Field type="input" label="Code" analyticsID="Link_Code" onChangeText={onChangeText} />);
  await userEvent.type(screen.getByRole('textbox', { name: 'Code' }), 'ab');

  expect(onChangeText).toHaveBeenLastCalledWith('ab');
  // The log entry arrives asynchronously, so the check is repeated until it passes. The array must
  // have exactly one entry: typing two characters counts as one touch.
  await waitFor(async () =>
    expect(await sandbox.get('/insight')).toMatchObject([{ name: 'Click', parameters: { origin: 'Link_Code' } }]),
  );
});

it.each([
  [0, '#798084'],
  [1, '#04CECE'],
  [2, '#FF4B54'],
])('a message with the error level %s has the colour %s', (error, color) => {
  render(<Field type="input" message="Hear this" error={error} />);
  expect(screen.getByText('Hear this')).toHaveStyle({ color });
  // `queryAllByRole` returns an empty list if there is no alert, whereas `getByRole` would throw.
  // Only level 2 may interrupt a screen reader.
  expect(screen.queryAllByRole('alert')).toHaveLength(error === 2 ? 1 : 0);
});

function AddressForm() {
  const [city, setCity] = useState<unknown>('cebu');
  const [isHome, setIsHome] = useState(false);
  // The values differ from the labels ("cebu" and "Cebu"), so the test would notice if the
  // dropdown displayed or compared the wrong one.
  const options = ['Manila', 'Cebu'].map((label) => ({ label, value: label.toLowerCase() }));
  return (
    <>
      <Field type="dropdown" label="City" options={options} value={city} onValueChange={setCity} />
      <Field type="checkbox" checkboxTitle="At home" value={isHome} onPress={() => setIsHome(!isHome)} />
    </>
  );
}

it('a dropdown selects an option and a checkbox can be ticked', async () => {
  render(<AddressForm />);
  // The name joins the field label and the selected label, which also shows that the initial value
  // was found among the options.
  await userEvent.click(screen.getByRole('button', { name: 'City: Cebu' }));
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('Cebu');
  await userEvent.click(screen.getByRole('radio', { name: 'Manila' }));
  // The name only changes if the dropdown reported "manila" and the form passed it back as
  // `value`.
  expect(await screen.findByRole('button', { name: 'City: Manila' })).toBeVisible();

  // This field has no `label`, so the checkbox takes its name from `checkboxTitle`.
  await userEvent.click(screen.getByRole('checkbox', { name: 'At home' }));
  expect(screen.getByRole('checkbox', { name: 'At home' })).toBeChecked();
});

it.each([1, 1.15, 2])('the text of an input has the same size when the phone enlarges texts by %s', (fontScale) => {
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(fontScale);
  // The system enlarges the text by at most the maximum multiplier, so the expected correction
  // stops there too. At a scale of 1 the style itself must have the size 16.
  const finalScale = Math.min(fontScale, MAX_FONT_SIZE_MULTIPLIER);
  // The corrected size can be a fraction, so the product is compared with a tolerance.
  expect(textInputStyle({}).textStyle.fontSize * finalScale).toBeCloseTo(16);
});

/**
 * Feeds the reported state back as `value`, as a real parent would.
 */
function ReminderSwitch() {
  const [isOn, setIsOn] = useState(false);
  return <Switch aria-label="Reminders" value={isOn} onValueChange={setIsOn} />;
}

it('a switch turns on and off', async () => {
  render(<ReminderSwitch />);
  const switchElement = screen.getByRole('switch', { name: 'Reminders' });
  await userEvent.click(switchElement);
  expect(switchElement).toBeChecked();
  await userEvent.click(switchElement);
  expect(switchElement).not.toBeChecked();
});

it('weeks start on Monday for clinics and on Sunday for the date library', () => {
  expect(Dates.short.day[0]).toBe('Mon');
  // Comparing the whole week shows that Sunday moved to the front and isn't repeated at the end.
  expect(DatesZeroBased.short.day).toEqual(['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat']);
});

// None of the states has a value, so the field counts as empty. Focus takes precedence over the
// invalid state, and an optional field isn't marked as invalid while it is empty.
it.each([
  [{ valid: false }, 'crimson'],
  [{ valid: false, isFocused: true }, 'purple'],
  [{ valid: false, optional: true }, 'gray200'],
] as const)('an empty field with the state %j has a border in %s', (fieldState, colorName) => {
  // Called outside a component, which works only as long as the function uses no React hooks such
  // as `useState`.
  expect(useTextInputBorderColor(fieldState)).toBe(Theme.Colors.brand[colorName]);
});
