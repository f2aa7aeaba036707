import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';

import { ScreenName } from './constants';

async function write(params: object, text: string) {
  await signIn();
  openRoute(ScreenName, params);
  await retype(text);
}
const retype = async (value: string) => fireEvent.change(await screen.findByRole('textbox'), { target: { value } });
const pressTwice = (name: string) => userEvent.dblClick(screen.getByRole('button', { name }));

it('gives a caller the text as it was typed, once', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const PrimaryAction = jest.fn(() => navigationRef.goBack());
  await write({ heading: 'What happened?', PrimaryAction }, '');
  expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
  await retype(' late ');
  fireEvent.keyUp(document.body, { key: 'Escape' });
  await pressTwice('Submit');
  expect(PrimaryAction.mock.calls).toEqual([[' late ']]);
  expect(openRouteNames()).toEqual(['Start']);
});

it('opens the registration only for one of the access codes', async () => {
  await write({ __modifierKey: 'Quorvela' }, ' ');
  await press('Continue');
  expect(screen.getByRole('alert')).toHaveTextContent('Invalid code. Please try again.');
  await retype(' samplecode02 ');
  await press('Continue');
  await waitForRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE02' });
});

it('sends a suggestion once, under a cover that then goes', async () => {
  await write({ __modifierKey: 'Suggestion' }, ' Dentists ');
  await control.fault({ path: '/api/medicine/suggest', delay: 300 });
  await pressTwice('Submit');
  expect(openRouteNames()).toEqual(['Start', 'Modal__ActivityIndicator']);
  await screen.findByText('Suggestion sent. Thank you very much!');
  await waitForRoute('Start');
  expect(await control.get('/reports')).toMatchObject([{ remarks: 'Dentists' }]);
});

it('keeps a report that could not be sent, to send it again', async () => {
  const path = '/api/medicine/account/reportorder/a%2Fb';
  await write({ __modifierKey: 'ReportOrderIssue', orderid: 'a/b' }, 'Wrong medicine');
  await control.fault({ path, status: 500, delay: 100 });
  await pressTwice('Send');
  await screen.findByText('Sorry, there was an error with sending your report. Please try again.');
  expect(screen.getByRole('textbox')).toHaveValue('Wrong medicine');
  expect(await control.calls('/api/medicine/account/reportorder/')).toHaveLength(1);

  await control.fault({ path, status: 200, body: { result: 1 } });
  await press('Send');
  await waitForRoute('Start');
});
