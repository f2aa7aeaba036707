import { drag } from '@test/drag';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { DraggableView } from './DraggableView';

it('a drawer follows the finger, and opens and closes by a press too', async () => {
  const reached: string[] = [];
  render(
    <DraggableView
      shouldToggle
      onRelease={(willOpen) => reached.push(willOpen ? 'pulled out' : 'pushed in')}
      onFinalPositionReached={() => reached.push('open')}
      onInitialPositionReached={() => reached.push('closed')}
      renderInitDrawerView={() => <Text>Filters</Text>}
    />,
  );
  await drag(screen.getByText('Filters'), 0, -200);
  await waitFor(() => expect(reached).toEqual(['pulled out', 'open']));

  await userEvent.click(screen.getByRole('button', { name: 'Filters', expanded: true }));
  await waitFor(() => expect(reached).toEqual(['pulled out', 'open', 'closed']));
});
