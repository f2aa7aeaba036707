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
import { Fading } from '@/components/widgets/motion/Fading';
import { BreakpointContext } from '@/core/layout/BreakpointProvider';

const options = [
  { title: 'Edit', Icon: Pencil, action: 'onEdit', delay: 150 },
  { title: 'Rename', Icon: Name, action: 'onRename', delay: 100 },
  { title: 'Replace', Icon: Swap, action: 'onReplace', delay: 50 },
  { title: 'Remove', Icon: Trash, action: 'onRemove', delay: 0 },
] as const;

const titleSizes = { small: undefined, medium: { fontSize: 18 }, large: { fontSize: 20 } };

type Props = { showOptions: boolean } & Record<'onToggleOptions' | (typeof options)[number]['action'], () => void>;

export function OptionsFAB({ showOptions, onToggleOptions, ...actions }: Props) {
  const titleSize = titleSizes[useContext(BreakpointContext)];
  const Mark = showOptions ? Cross : Dots;
  return (
    <View style={styles.column}>
      {options.map(({ title, Icon, action, delay }) => (
        <Fading key={title} shown={showOptions} delay={delay} slideFrom={showOptions ? -20 : 20}>
          <Touchable onPress={actions[action]} style={styles.option}>
            <Text xClass={['Body5', 'white']} style={titleSize}>
              {title}
            </Text>
            <Icon width={20} height={20} color="white" strokeWidth={1.6} />
          </Touchable>
        </Fading>
      ))}
      <Touchable aria-label="Options" aria-expanded={showOptions} onPress={onToggleOptions} style={styles.button}>
        <Mark width={24} height={24} color="white" />
      </Touchable>
    </View>
  );
}

const purple = { alignItems: 'center', backgroundColor: Theme.Colors.brand.purple } as const;

const styles = StyleSheet.create({
  column: { alignSelf: 'flex-end', gap: 8, margin: 12, pointerEvents: 'box-none' },
  option: { ...purple, flexDirection: 'row', justifyContent: 'space-between', gap: 12, padding: 10, borderRadius: 10 },
  button: { ...purple, alignSelf: 'flex-end', justifyContent: 'center', width: 44, height: 44, borderRadius: 22 },
});
