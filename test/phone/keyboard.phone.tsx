import { act, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { TextInput } from 'react-native';

import { KeyboardAV } from '@/components/layout/KeyboardAV';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';
import { SheetLayer } from '@/core/modalStack/SheetLayer';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { showError } from '@/core/snackbar/showMessage';
import { CountrySheet } from '@/modules/forms/phone/CountrySheet';

import { closeKeyboard, coveredByKeyboard, openKeyboard } from './keyboard';

const Field = () => <TextInput aria-label="Message" />;

const Screen = () => (
  <KeyboardAV>
    <Field />
  </KeyboardAV>
);

function Dialog() {
  useEffect(() => ModalStackProvider.getRef()?.show({ name: 'message', component: Field }), []);
  return <ModalStackProvider />;
}

afterEach(closeKeyboard);

it.each([
  ['screen', Screen],
  ['dialog', Dialog],
  ['sheet', SheetLayer],
])('leaves in sight what is typed and told in a %s that opens while the keyboard is there', async (_, Place) => {
  await openKeyboard();
  await render(
    <SnackbarContextProvider>
      <Place />
      <SnackbarConsumer root position="top" />
    </SnackbarContextProvider>,
  );
  await act(() => showError('Refused'));

  await screen.findByText('Refused');
  expect(coveredByKeyboard('Refused')).toEqual([]);
});

it('leaves in sight what is typed into a sheet', async () => {
  await render(<CountrySheet countryCode="PH" onSelectCountry={jest.fn()} onClose={jest.fn()} />);
  await screen.findByLabelText('Enter country/region name');
  await openKeyboard();

  expect(coveredByKeyboard()).toEqual([]);
});
