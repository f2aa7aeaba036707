import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { BottomBar } from '@/components/bottom/BottomBar';
import { Touchable } from '@/components/buttons/Touchable';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { TabMenu } from '@/components/widgets/TabMenu';
import { ModalStackProvider } from '@/core/modalStack/ModalStackProvider';

import type { RenderedElement } from './keyboard';

const label = <Text>Terms</Text>;

it.each([
  ['button', () => <Touchable onPress={jest.fn()}>{label}</Touchable>],
  [
    'link',
    () => (
      <Touchable role="link" onPress={jest.fn()}>
        {label}
      </Touchable>
    ),
  ],
  ['checkbox', () => <SystemCheckbox checkboxLabel="Terms" />],
  ['tab', () => <TabMenu menus={[{ id: 1, label: 'Terms' }]} />],
])('lets screen readers recognize a %s', async (role, Sample) => {
  await render(<Sample />);

  expect(screen.getByRole(role, { name: 'Terms' })).toBeOnTheScreen();
});

it('hides the content behind a modal from screen readers', async () => {
  await render(<ModalStackProvider>{label}</ModalStackProvider>);
  const modals = ModalStackProvider.getRef();

  await act(() => modals?.show({ name: 'question', component: () => <Text>Agreed?</Text> }));
  expect(screen.queryByText('Terms')).toBeNull();
  expect(screen.getByText('Agreed?')).toBeOnTheScreen();

  await act(() => modals?.pop());
  expect(screen.getByText('Terms')).toBeOnTheScreen();
});

/**
 * Returns the views that can receive a touch: the given view and the views inside it, except those that let touches
 * through.
 */
function findTouchableViews(view: RenderedElement): RenderedElement[] {
  const { pointerEvents = 'auto' } = StyleSheet.flatten(view.props.style) ?? {};
  if (pointerEvents === 'none') return [];
  const childViews = view.children.filter((child) => typeof child !== 'string');
  const touchableChildren = childViews.flatMap(findTouchableViews);
  return pointerEvents === 'box-none' ? touchableChildren : [view, ...touchableChildren];
}

it('lets the patient press the content behind a transparent bottom bar', async () => {
  await render(<BottomBar testID="bar">{null}</BottomBar>);

  expect(findTouchableViews(screen.getByTestId('bar'))).toEqual([]);
});
