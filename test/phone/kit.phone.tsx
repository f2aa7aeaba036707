import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { BottomBar } from '@/components/bottom/BottomBar';
import { Touchable } from '@/components/buttons/Touchable';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { TabMenu } from '@/components/widgets/TabMenu';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';

import type { Drawn } from './keyboard';

const words = <Text>Terms</Text>;

it.each([
  ['button', () => <Touchable onPress={jest.fn()}>{words}</Touchable>],
  [
    'link',
    () => (
      <Touchable role="link" onPress={jest.fn()}>
        {words}
      </Touchable>
    ),
  ],
  ['checkbox', () => <SystemCheckbox checkboxLabel="Terms" />],
  ['tab', () => <TabMenu menus={[{ id: 1, label: 'Terms' }]} />],
])('tells Android of a %s', async (role, Sample) => {
  await render(<Sample />);

  expect(screen.getByRole(role, { name: 'Terms' })).toBeOnTheScreen();
});

it('hides from a screen reader what a modal covers', async () => {
  await render(<ModalStackProvider>{words}</ModalStackProvider>);
  const modals = ModalStackProvider.getRef();

  await act(() => modals?.show({ name: 'question', component: () => <Text>Agreed?</Text> }));
  expect(screen.queryByText('Terms')).toBeNull();
  expect(screen.getByText('Agreed?')).toBeOnTheScreen();

  await act(() => modals?.pop());
  expect(screen.getByText('Terms')).toBeOnTheScreen();
});

/** The views to which Android gives a touch somewhere within this one. */
function takingTouches(view: Drawn): Drawn[] {
  const { pointerEvents = 'auto' } = StyleSheet.flatten(view.props.style) ?? {};
  if (pointerEvents === 'none') return [];
  const inside = view.children.flatMap((child) => (typeof child === 'string' ? [] : takingTouches(child)));
  return pointerEvents === 'box-none' ? inside : [view, ...inside];
}

it('lets what shows through a bottom bar be pressed', async () => {
  await render(<BottomBar testID="bar">{null}</BottomBar>);

  expect(takingTouches(screen.getByTestId('bar'))).toEqual([]);
});
