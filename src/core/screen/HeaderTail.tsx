import { CommonActions, NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';

import type { TailType } from './buttonTypes';
import { tails } from './tails';

type Props = { tailType?: TailType; onPress?: () => void; style?: StyleProp<ViewStyle> };

/** An icon at the right of the top bar, with the action of its kind unless it is given one. */
export function HeaderTail({ tailType = 'logo', onPress, style }: Props) {
  const navigation = useContext(NavigationContext);
  const { label, drawing, opens } = tails[tailType] ?? tails.logo;
  const press = onPress ?? (opens && (() => navigation?.dispatch(CommonActions.navigate(opens[0], opens[1]))));

  if (!press && !label) return <View style={[styles.tail, style]}>{drawing}</View>;
  return (
    <Touchable aria-label={label} disabled={!press} onPress={press} style={[styles.tail, style]}>
      {drawing}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tail: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});
