import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';

import type { ActionItem } from './useActionSheet';

export const BottomWebViewBar = ({ actions }: { actions: ActionItem[] }) => (
  <View style={styles.bar}>
    {actions.map(({ label, onPress, Icon }) => (
      <Touchable key={label} aria-label={label} onPress={onPress} style={styles.button}>
        <Icon aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
      </Touchable>
    ))}
  </View>
);

const { white, gray100 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: white, borderTopWidth: 1, borderTopColor: gray100 },
  button: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
});
