/*
 * Exercises the selectors for tests, lab requests and branches through the rendered app, against a
 * sandbox back end. Faults added to the sandbox make a request fail or arrive late, so that
 * retries and overlapping searches can be checked. A selector is opened with its parameters, and a
 * successful choice is checked by the `answer` with which the app arrives at the `Start` route.
 */
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { press, tick } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const catalogPath = '/api/homeservicelabs/catalog';
/**
 * Waits until the list has loaded, then takes the first of possibly several equal buttons.
 */
const pressFirstChooseButton = async () => {
  const [firstButton] = await screen.findAllByRole('button', { name: 'Choose' });
  await userEvent.click(firstButton as HTMLElement);
};

beforeEach(() => signIn());

it('retries to load the tests, and keeps a selected test that is not on the first page', async () => {
  await sandbox.addFault({ path: catalogPath, status: 500 });
  // `test48` is not on the first page, so the selector holds it by its id alone. It must survive
  // the failed load and the retry, and stay ahead of the newly ticked `test2` in the answer.
  await openSelector({ dataType: 'HomeServiceTests', currentValue: ['test48'], returnSelectedTarget: true });
  await screen.findByText('Failed to retrieve data');
  await press('Retry');
  await tick(/^Urinalysis.*₱130.00/);
  expect(screen.queryByRole('alert')).toBeNull();
  await press('Select');
  await waitForRoute('Start', { answer: { value: ['test48', 'test2'] } });
});

it('shows the results of the newest search, even if an older response arrives later', async () => {
  await openSelector({ dataType: 'HPExpressTests' });
  const searchField = await screen.findByPlaceholderText('Type to search for lab tests');
  const previousCalls = await sandbox.getRequests(catalogPath);
  await sandbox.addFault({ path: catalogPath, delay: 2000 });
  await userEvent.type(searchField, 'vitamin');
  // The delay must hit the search for "vitamin". Typing goes on only after that request has been
  // recorded, so the search for "vitamin d" is a second request, which overtakes it.
  await waitFor(async () => expect(await sandbox.getRequests(catalogPath)).toHaveLength(previousCalls.length + 1));
  await userEvent.type(searchField, ' d');
  await screen.findByRole('checkbox', { name: /^Vitamin D.*₱2,340.00/ });
  // The list stays in its refreshing state until no request is in flight. Checking earlier could
  // pass before the delayed response had arrived.
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  expect(screen.queryByText('Vitamin B12')).toBeNull();
});

it('returns an attached lab request directly to the form, without going back to the list of tests', async () => {
  await openSelector({ dataType: 'HPExpressTests', fieldName: 'tests' });
  await press('Attach a lab request');
  await pressFirstChooseButton();
  // The answer names `LabTests`, although `HPExpressTests` was opened, because the second list
  // returns to the form itself. `fieldName` still names the field of the first list.
  const value = [{ cloudFileType: 'session', buttonText: 'Choose', __sourceRequest: 'answer' }];
  await waitForRoute('Start', { answer: { dataType: 'LabTests', fieldName: 'tests', value } });
});

it('shows an error instead of an empty list if the lab requests could not be loaded', async () => {
  // The high `times` keeps the fault active over repeated requests, until the faults are deleted
  // below.
  await sandbox.addFault({ path: '/api/messages/session/files', status: 500, times: 99 });
  await openSelector({ dataType: 'LabTests' });
  await screen.findByText(/^Failed to/);
  expect(screen.queryByText(/haven’t received/)).toBeNull();
  await sandbox.delete('/faults');
  await press('Retry');
  await screen.findAllByRole('button', { name: 'Choose' });
  await waitFor(() => expect(screen.queryByText(/^Failed to/)).toBeNull());
});

it('finds a branch by its address, and shows its name on the button', async () => {
  await openSelector({ dataType: 'HPExpressBranches', searchString: 'makati' });
  await userEvent.click(await screen.findByRole('radio', { name: /^Ayala/ }));
  // The search text occurs in the address, not at the start of the branch's label, and must leave
  // a single branch.
  expect(screen.getAllByRole('radio')).toHaveLength(1);
  await press('Choose Ayala');
  await waitForRoute('Start', { answer: { value: [{ branchCode: 'B012' }] } });
});
