import PlusIcon from '@tabler/icons/outline/plus.svg';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

export const AddButton = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => (
  <Touchable onPress={onPress} style={[styles.button, style]}>
    <PlusIcon aria-hidden width={16} height={16} color="white" strokeWidth={3} />
    <Text xClass={['Button2', 'white']}>ADD</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 14,
    borderRadius: 24,
    backgroundColor: Theme.Colors.brand.purple,
  },
});
