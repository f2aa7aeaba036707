/*
 * Tests the modal stack through what a patient sees and presses, with one `Confirmation` modal
 * that gets its texts from its params. `openBasket` renders buttons that open it inside a
 * `ModalStackProvider`, and `getModalLabels` reads which dialogs are shown. The tests cover focus,
 * order, messages, custom renderers and modals that can't be dismissed.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Button, Text, TextInput } from 'react-native';

import { SnackbarConsumer } from '../snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '../snackbar/SnackbarContextProvider';
import { useModal, useModalController } from './contexts';
import { ModalStackProvider } from './ModalStackProvider';
import type { ModalInput, ModalSettings } from './types';

function Confirmation() {
  const { params, close } = useModal();
  return (
    <>
      <Text>{params.text}</Text>
      <Button title={`Keep ${params.item}`} onPress={close} />
    </>
  );
}

/** Replaces the default renderer of a modal. */
const CustomRenderer = () => <Text>Custom modal for {useModal().params.item}</Text>;

const confirmation: ModalSettings<{ item?: string; text?: string }> = {
  name: 'Confirmation',
  component: Confirmation,
  // The id becomes part of the modal's key: "Confirmationtea" and "Confirmationsalt" can be open
  // together, while a second input with the item "tea" updates the modal that is already open.
  getId: ({ params }) => params?.item,
};

/**
 * Renders a button for each input, and a text field. A button or the Enter key in the text field opens the
 * confirmation.
 */
function Basket({ inputs }: { inputs: Record<string, ModalInput> }) {
  const modals = useModalController();
  return (
    <>
      <TextInput
        aria-label="Note"
        submitBehavior="submit"
        onSubmitEditing={() => modals.show(confirmation, { params: { item: 'note', text: 'Add the note?' } })}
      />
      {Object.entries(inputs).map(([title, input]) => (
        <Button key={title} title={title} onPress={() => modals.show(confirmation, input)} />
      ))}
    </>
  );
}

/** Returns a function that presses a button. */
function openBasket(inputs: Record<string, ModalInput> = {}) {
  render(
    <ModalStackProvider>
      <Basket inputs={inputs} />
    </ModalStackProvider>,
  );
  return (title: string) => userEvent.click(screen.getByText(title));
}

/**
 * Uses `queryAllByRole` because it returns an empty list when no dialog is open, where
 * `getAllByRole` would throw.
 */
const getModalLabels = () => screen.queryAllByRole('dialog').map((dialog) => dialog.getAttribute('aria-label'));
const pressBack = () => userEvent.keyboard('{Escape}');

describe('modals', () => {
  it('return the focus to the text field that had it before', async () => {
    const press = openBasket();
    const note = screen.getByLabelText('Note');
    // Typing first clicks the field, which gives it the focus. Enter then opens the modal while
    // the field still has the focus, so that `show` can store how to restore it.
    await userEvent.type(note, 'For my son{Enter}');
    expect(getModalLabels()).toEqual(['Add the note?']);
    expect(note).not.toHaveFocus();

    await press('Keep note');
    expect(getModalLabels()).toEqual([]);
    expect(note).toHaveFocus();
  });

  it('close one by one with the back key, and move to the top when opened again', async () => {
    const press = openBasket({
      tea: { params: { item: 'tea', text: 'Remove tea?' } },
      salt: { params: { item: 'salt', text: 'Remove salt?' } },
      'tea again': { params: { item: 'tea', text: 'Really remove tea?' } },
    });
    await press('tea');
    await press('salt');
    expect(getModalLabels()).toEqual(['Remove tea?', 'Remove salt?']);

    // This input has the same key as the first one, so the stack goes from tea, salt to salt, tea.
    // There are still two dialogs, and the text of the first is replaced.
    await press('tea again');
    expect(getModalLabels()).toEqual(['Remove salt?', 'Really remove tea?']);
    // The back key closes the last modal of the stack, which is now tea although salt was opened
    // after it the first time.
    await pressBack();
    expect(getModalLabels()).toEqual(['Remove salt?']);
    await pressBack();
    expect(getModalLabels()).toEqual([]);
  });

  it('show messages above themselves, and leave them to the screen when they close', async () => {
    render(
      <SnackbarContextProvider>
        <ModalStackProvider>
          <Basket inputs={{ tea: { params: { item: 'tea', text: 'Remove tea?' } } }} />
          <SnackbarConsumer />
        </ModalStackProvider>
      </SnackbarContextProvider>,
    );
    await userEvent.click(screen.getByText('tea'));
    act(() => SnackbarContextProvider.show({ message: 'Rejected' }));
    // The message must not be inside an inert part of the page, where it would be hidden from
    // screen readers while the modal is open.
    expect(screen.getByText('Rejected').closest('[inert]')).toBeNull();
    // `ModalRenderer` unmounts its own messages as soon as the modal closes, so the same message
    // has to appear at the screen's `SnackbarConsumer`.
    await userEvent.click(screen.getByText('Keep tea'));
    expect(screen.getByText('Rejected')).toBeVisible();
  });

  it('can have their own renderer', async () => {
    render(<ModalStackProvider />);
    // Opens the modal from outside the React tree, so `act` is needed to render the result before
    // the expectations run.
    act(() =>
      ModalStackProvider.getRef()?.show(
        { ...confirmation, modalRenderer: CustomRenderer },
        { params: { item: 'tea' } },
      ),
    );
    expect(screen.getByText('Custom modal for tea')).toBeVisible();
    // `CustomRenderer` contains no `Dialog`, so an empty list shows that the default renderer
    // wasn't used as well.
    expect(getModalLabels()).toEqual([]);
  });

  it('with `disableBackgroundExit` are closed only by their own buttons', async () => {
    const onModalClose = jest.fn();
    const options = { disableBackgroundExit: true, onModalClose };
    const press = openBasket({ tea: { params: { item: 'tea', text: 'Remove tea?' }, options } });
    await press('tea');
    await pressBack();
    expect(getModalLabels()).toEqual(['Remove tea?']);
    await press('Keep tea');
    expect(getModalLabels()).toEqual([]);
    // Only a dismissal by back key or background press calls `onModalClose`. The blocked back key
    // returned before that call, and the button closes the modal through the controller directly.
    expect(onModalClose).not.toHaveBeenCalled();
  });
});
