import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { tick } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

const catalog = '/api/homeservicelabs/catalog';
const press = async (name: string, role = 'button') => userEvent.click(await screen.findByRole(role, { name }));

beforeEach(() => signIn());

it('tries the catalogue again, and keeps a chosen test that no page has brought', async () => {
  await control.fault({ path: catalog, status: 500 });
  await openSelector({ dataType: 'HomeServiceTests', currentValue: ['test48'], returnSelectedTarget: true });
  await screen.findByText('Failed to retrieve data');
  await press('Retry');
  await tick(/^Urinalysis.*₱130.00/);
  expect(screen.queryByRole('alert')).toBeNull();
  await press('Select');
  await waitForRoute('Start', { answer: { value: ['test48', 'test2'] } });
});

it('shows the results of the newest search, whichever reply comes last', async () => {
  await openSelector({ dataType: 'HPExpressTests' });
  const field = await screen.findByPlaceholderText('Type to search for lab tests');
  const before = (await control.calls(catalog)).length;
  await control.fault({ path: catalog, delay: 2000 });
  await userEvent.type(field, 'vitamin');
  await waitFor(async () => expect(await control.calls(catalog)).toHaveLength(before + 1));
  await userEvent.type(field, ' d');
  await screen.findByRole('checkbox', { name: /^Vitamin D.*₱2,340.00/ });
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  expect(screen.queryByText('Vitamin B12')).toBeNull();
});

it('answers the express form with a lab request, past the list of tests', async () => {
  await openSelector({ dataType: 'HPExpressTests', fieldName: 'tests' });
  await press('Attach a lab request');
  await userEvent.click((await screen.findAllByRole('button', { name: 'Choose' }))[0] as HTMLElement);
  const value = [{ cloudFileType: 'session', buttonText: 'Choose', __sourceRequest: 'answer' }];
  await waitForRoute('Start', { answer: { dataType: 'LabTests', fieldName: 'tests', value } });
});

it('does not call a failed fetch "no lab requests"', async () => {
  await control.fault({ path: '/api/messages/session/files', status: 500, times: 99 });
  await openSelector({ dataType: 'LabTests' });
  await screen.findByText(/^Failed to/);
  expect(screen.queryByText(/haven’t received/)).toBeNull();
  await control.delete('/faults');
  await press('Retry');
  await screen.findAllByRole('button', { name: 'Choose' });
  await waitFor(() => expect(screen.queryByText(/^Failed to/)).toBeNull());
});

it('finds a branch by its address, and names it on the button', async () => {
  await openSelector({ dataType: 'HPExpressBranches', searchString: 'makati' });
  await userEvent.click(await screen.findByRole('radio', { name: /^Ayala/ }));
  expect(screen.getAllByRole('radio')).toHaveLength(1);
  await press('Choose Ayala');
  await waitForRoute('Start', { answer: { value: [{ branchCode: 'B012' }] } });
});
