import Dots from '@tabler/icons/outline/dots.svg';
import Name from '@tabler/icons/outline/forms.svg';
import Pencil from '@tabler/icons/outline/pencil.svg';
import Swap from '@tabler/icons/outline/replace.svg';
import Trash from '@tabler/icons/outline/trash.svg';
import Cross from '@tabler/icons/outline/x.svg';
import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { BreakpointContext } from '@/core/layout/BreakpointProvider';

/** The options fade in from bottom to top. */
const options = [
  { title: 'Edit', Icon: Pencil, handlerName: 'onEdit', delay: 150 },
  { title: 'Rename', Icon: Name, handlerName: 'onRename', delay: 100 },
  { title: 'Replace', Icon: Swap, handlerName: 'onReplace', delay: 50 },
  { title: 'Remove', Icon: Trash, handlerName: 'onRemove', delay: 0 },
] as const;

const titleStyles = { small: undefined, medium: { fontSize: 18 }, large: { fontSize: 20 } };

type Props = {
  showOptions: boolean;
  onToggleOptions: () => void;
  onEdit: () => void;
  onRename: () => void;
  onReplace: () => void;
  onRemove: () => void;
};

/** A floating button that shows and hides the options for a prescription. */
export function OptionsFAB({ showOptions: areOptionsShown, onToggleOptions, ...handlers }: Props) {
  const breakpoint = useContext(BreakpointContext);
  const offsetBeforeFadeIn = -20;
  const offsetAfterFadeOut = 20;
  const ToggleIcon = areOptionsShown ? Cross : Dots;
  return (
    <View style={styles.container}>
      {options.map(({ title, Icon, handlerName, delay }) => (
        <FadeInOut
          key={title}
          isVisible={areOptionsShown}
          delay={delay}
          hiddenOffset={areOptionsShown ? offsetBeforeFadeIn : offsetAfterFadeOut}
        >
          <Touchable onPress={handlers[handlerName]} style={styles.option}>
            <Text xClass={['Body5', 'white']} style={titleStyles[breakpoint]}>
              {title}
            </Text>
            <Icon width={20} height={20} color="white" strokeWidth={1.6} />
          </Touchable>
        </FadeInOut>
      ))}
      <Touchable
        aria-label="Options"
        aria-expanded={areOptionsShown}
        onPress={onToggleOptions}
        style={styles.toggleButton}
      >
        <ToggleIcon width={24} height={24} color="white" />
      </Touchable>
    </View>
  );
}

const purpleBox = { alignItems: 'center', backgroundColor: Theme.Colors.brand.purple } as const;

const styles = StyleSheet.create({
  container: { alignSelf: 'flex-end', gap: 8, margin: 12, pointerEvents: 'box-none' },
  option: {
    ...purpleBox,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    padding: 10,
    borderRadius: 10,
  },
  toggleButton: {
    ...purpleBox,
    alignSelf: 'flex-end',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
  },
});
