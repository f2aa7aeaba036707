/*
 * Checks that one drawer opens by a drag and closes by a press, and that its callbacks arrive in
 * that order.
 */
import { drag } from '@test/drag';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { DraggableView } from './DraggableView';

it('opens and closes by a drag or a press', async () => {
  const events: string[] = [];
  render(
    <DraggableView
      shouldToggle
      onRelease={(willOpen) => events.push(willOpen ? 'released to open' : 'released to close')}
      onFinalPositionReached={() => events.push('open')}
      onInitialPositionReached={() => events.push('closed')}
      renderInitDrawerView={() => <Text>Filters</Text>}
    />,
  );
  await drag(screen.getByText('Filters'), 0, -200);
  await waitFor(() => expect(events).toEqual(['released to open', 'open']));

  // The query finds the handle only if it reports the drawer as open, so this line also checks
  // `aria-expanded`.
  await userEvent.click(screen.getByRole('button', { name: 'Filters', expanded: true }));
  // The press adds no "released" entry, because only the end of a drag calls `onRelease`.
  await waitFor(() => expect(events).toEqual(['released to open', 'open', 'closed']));
});
