/*
 * Checks how stacked dialogs share the focus, and how an open dropdown reacts to the browser's
 * back button. One counter decides which test dialogs are mounted, so the steps of the first test
 * build on each other and can't be reordered.
 */
import { press } from '@test/press';
import { render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';

import { Button } from '../buttons/Button';
import { Dropdown } from '../inputs/Dropdown';
import { Text } from '../text/StyledText';
import { Dialog } from './Dialog';

/**
 * The first dialog has no `label`, so its name has to come from its heading, even though a button
 * precedes that heading. The second dialog has no heading and relies on `label`.
 */
function NestedDialogs() {
  const [openDialogCount, setOpenDialogCount] = useState(0);
  return (
    <>
      <Button title="Delete" onPress={() => setOpenDialogCount(1)} />
      {openDialogCount > 0 && (
        <Dialog>
          <Button title="Yes" onPress={() => setOpenDialogCount(2)} />
          <Text role="heading">Delete it?</Text>
          <Button title="Keep" onPress={() => setOpenDialogCount(0)} />
        </Dialog>
      )}
      {openDialogCount > 1 && (
        <Dialog label="Last question">
          <Button title="No" onPress={() => setOpenDialogCount(1)} />
        </Dialog>
      )}
    </>
  );
}

function getUsableButtons() {
  const buttons = screen.getAllByRole('button');
  // `closest` starts at the button itself, so a button is left out if it or any ancestor is
  // `inert`.
  const usableButtons = buttons.filter((button) => !button.closest('[inert]'));
  return usableButtons.map((button) => button.textContent);
}

it('makes only the top dialog usable and returns the focus when a dialog closes', async () => {
  render(<NestedDialogs />);

  await press('Delete');
  expect(screen.getByRole('dialog', { name: 'Delete it?' })).toHaveFocus();
  expect(getUsableButtons()).toEqual(['Yes', 'Keep']);

  await press('Yes');
  expect(screen.getByRole('dialog', { name: 'Last question' })).toHaveFocus();
  expect(getUsableButtons()).toEqual(['No']);

  // This lowers the count from 2 to 1. Only the top dialog unmounts, so the focus goes to the
  // button that opened it.
  await press('No');
  expect(screen.getByRole('button', { name: 'Yes' })).toHaveFocus();

  await press('Keep');
  expect(screen.getByRole('button', { name: 'Delete' })).toHaveFocus();
  expect(getUsableButtons()).toEqual(['Delete']);
});

it('closes an open dropdown when the user goes back in the browser', async () => {
  render(<Dropdown aria-label="Sex" options={[{ label: 'Female', value: 1 }]} />);
  await press('Sex');
  await waitFor(() => expect(history.state).not.toBeNull());

  // `history.back()` only schedules the navigation, so the checks below must wait for its effect.
  history.back();

  await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  expect(screen.getByRole('button', { name: 'Sex' })).toHaveFocus();
});
