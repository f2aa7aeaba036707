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

import { closeKeyboard, findTextsUnderKeyboard, openKeyboard } from './keyboard';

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
])('shows the text fields and messages of a new %s above a keyboard that is already open', async (_, Container) => {
  await openKeyboard();
  await render(
    <SnackbarContextProvider>
      <Container />
      <SnackbarConsumer root position="top" />
    </SnackbarContextProvider>,
  );
  await act(() => showError('Not saved'));

  await screen.findByText('Not saved');
  expect(findTextsUnderKeyboard('Not saved')).toEqual([]);
});

it('shows the search field of a sheet above the keyboard', async () => {
  await render(<CountrySheet countryCode="PH" onSelectCountry={jest.fn()} onClose={jest.fn()} />);
  await screen.findByLabelText('Enter country/region name');
  await openKeyboard();

  expect(findTextsUnderKeyboard()).toEqual([]);
});
