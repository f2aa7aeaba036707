/*
 * Tests the text modal with callbacks from the route params and with the forms selected by
 * `__modifierKey`. Each test signs in, opens the modal, types a text and presses a button, then
 * checks the open routes or what the sandbox has received. Double presses and delayed responses
 * show that a text is submitted once.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';

import { ScreenName } from './constants';

/**
 * Sets the whole value at once, so a second call replaces the earlier text. The field has to be
 * awaited, because the form renders nothing until its state is ready.
 */
const typeText = async (text: string) =>
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: text } });
const doublePress = (name: string) => userEvent.dblClick(screen.getByRole('button', { name }));

async function openModal(params: object, text: string) {
  await signIn();
  openRoute(ScreenName, params);
  await typeText(text);
}

it('passes the typed text to `PrimaryAction`, only once for a double press', async () => {
  // React Navigation warns about functions in route params, and `PrimaryAction` is one.
  jest.spyOn(console, 'warn').mockImplementation();
  // Closes the modal as the callback is required to do. The second click then finds the modal
  // without focus and is ignored.
  const PrimaryAction = jest.fn(() => navigationRef.goBack());
  await openModal({ heading: 'What happened?', PrimaryAction }, '');
  expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
  await typeText(' late ');
  // Escape must leave the modal open, otherwise the button for the next step would be gone.
  fireEvent.keyUp(document.body, { key: 'Escape' });
  await doublePress('Submit');
  // The callback gets the text with its spaces, because trimming is left to the code that receives
  // it.
  expect(PrimaryAction.mock.calls).toEqual([[' late ']]);
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('opens the registration only for a valid access code', async () => {
  // A single space is enough to enable the button, so the rejection below comes from the check of
  // the code and not from an empty field.
  await openModal({ __modifierKey: 'Quorvela' }, ' ');
  await press('Continue');
  expect(screen.getByRole('alert')).toHaveTextContent('Invalid code. Please try again.');
  await typeText(' samplecode02 ');
  await press('Continue');
  // The typed ' samplecode02 ' arrives trimmed and in upper case.
  await waitForRoute('FormScreen', { formType: 'Quorvela', registrationcode: 'SAMPLECODE02' });
});

it('sends a suggestion once, and shows a spinner meanwhile', async () => {
  await openModal({ __modifierKey: 'Suggestion' }, ' Dentists ');
  await sandbox.addFault({ path: '/api/medicine/suggest', delay: 300 });
  await doublePress('Submit');
  // The spinner has replaced the form in the stack, so there is no button left for another press.
  expect(getOpenRouteNames()).toEqual(['Start', 'Modal__ActivityIndicator']);
  await screen.findByText('Suggestion sent. Thank you very much!');
  await waitForRoute('Start');
  expect(await sandbox.get('/reports')).toMatchObject([{ remarks: 'Dentists' }]);
});

it('keeps the text of a report after a failed request, so that the patient can send it again', async () => {
  // The slash of the order id 'a/b' is encoded as %2F, so that it stays one segment of the path.
  const path = '/api/medicine/account/reportorder/a%2Fb';
  await openModal({ __modifierKey: 'ReportOrderIssue', orderid: 'a/b' }, 'Wrong medicine');
  await sandbox.addFault({ path, status: 500, delay: 100 });
  await doublePress('Send');
  await screen.findByText('Sorry, there was an error with sending your report. Please try again.');
  expect(screen.getByRole('textbox')).toHaveValue('Wrong medicine');
  expect(await sandbox.getRequests('/api/medicine/account/reportorder/')).toHaveLength(1);

  await sandbox.addFault({ path, status: 200, body: { result: 1 } });
  await press('Send');
  await waitForRoute('Start');
});
