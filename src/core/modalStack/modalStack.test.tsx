import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Button, Text, TextInput } from 'react-native';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '../snackbar/SnackbarContextProvider';
import { useModal, useModalController } from './contexts';
import { ModalStackProvider } from './ModalStackProvider';
import type { ModalInput, ModalSettings } from './types';

function Question() {
  const { params, close } = useModal();
  return (
    <>
      <Text>{params.text}</Text>
      <Button title={`Keep ${params.item}`} onPress={close} />
    </>
  );
}

const Sheet = () => <Text>Sheet of {useModal().params.item}</Text>;

const question: ModalSettings<{ item?: string; text?: string }> = {
  name: 'Question',
  component: Question,
  getId: ({ params }) => params?.item,
};

/** A screen with one button for each way of opening the question, and a field that opens it on enter. */
function Basket({ ways }: { ways: Record<string, ModalInput> }) {
  const modals = useModalController();
  return (
    <>
      <TextInput
        aria-label="Note"
        submitBehavior="submit"
        onSubmitEditing={() => modals.show(question, { params: { item: 'note', text: 'Add the note?' } })}
      />
      {Object.entries(ways).map(([name, input]) => (
        <Button key={name} title={name} onPress={() => modals.show(question, input)} />
      ))}
    </>
  );
}

function open(ways: Record<string, ModalInput> = {}) {
  render(
    <ModalStackProvider>
      <Basket ways={ways} />
    </ModalStackProvider>,
  );
  return (name: string) => userEvent.click(screen.getByText(name));
}

const questions = () => screen.queryAllByRole('dialog').map((dialog) => dialog.getAttribute('aria-label'));
const pressBack = () => userEvent.keyboard('{Escape}');

describe('modals', () => {
  it('give the keyboard back to the field in which the person was writing', async () => {
    const press = open();
    const note = screen.getByLabelText('Note');
    await userEvent.type(note, 'For my son{Enter}');
    expect(questions()).toEqual(['Add the note?']);
    expect(note).not.toHaveFocus();

    await press('Keep note');
    expect(questions()).toEqual([]);
    expect(note).toHaveFocus();
  });

  it('close from the top by the back key', async () => {
    const press = open({
      tea: { params: { item: 'tea', text: 'Remove tea?' } },
      salt: { params: { item: 'salt', text: 'Remove salt?' } },
      'tea again': { params: { item: 'tea', text: 'Really remove tea?' } },
    });
    await press('tea');
    await press('salt');
    expect(questions()).toEqual(['Remove tea?', 'Remove salt?']);

    await press('tea again');
    expect(questions()).toEqual(['Remove salt?', 'Really remove tea?']);
    await pressBack();
    expect(questions()).toEqual(['Remove salt?']);
    await pressBack();
    expect(questions()).toEqual([]);
  });

  it('have the messages that they cause over their cover, and leave them to the screen', async () => {
    render(
      <SnackbarContextProvider>
        <ModalStackProvider>
          <Basket ways={{ tea: { params: { item: 'tea', text: 'Remove tea?' } } }} />
          <SnackbarConsumer />
        </ModalStackProvider>
      </SnackbarContextProvider>,
    );
    await userEvent.click(screen.getByText('tea'));
    act(() => SnackbarContextProvider.show({ message: 'Refused' }));
    expect(screen.getByText('Refused').closest('[inert]')).toBeNull();
    await userEvent.click(screen.getByText('Keep tea'));
    expect(screen.getByText('Refused')).toBeVisible();
  });

  it('may be drawn in a way of their own', async () => {
    render(<ModalStackProvider />);
    act(() => ModalStackProvider.getRef()?.show({ ...question, modalRenderer: Sheet }, { params: { item: 'tea' } }));
    expect(screen.getByText('Sheet of tea')).toBeVisible();
    expect(questions()).toEqual([]);
  });

  it('stay open until they are answered, if they ask for it', async () => {
    const onModalClose = jest.fn();
    const options = { disableBackgroundExit: true, onModalClose };
    const press = open({ tea: { params: { item: 'tea', text: 'Remove tea?' }, options } });
    await press('tea');
    await pressBack();
    expect(questions()).toEqual(['Remove tea?']);
    await press('Keep tea');
    expect(questions()).toEqual([]);
    expect(onModalClose).not.toHaveBeenCalled();
  });
});
