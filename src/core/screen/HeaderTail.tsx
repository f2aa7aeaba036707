/*
 * Draws the icon that `tails` holds for a tail type and decides what a press does. A given
 * `onPress` takes precedence over the icon's own route. Without a navigation object, opening the
 * route does nothing.
 */
import { CommonActions } from '@react-navigation/native';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';

import { useNavigationIfInScreen } from '../hooks/useNavigationIfInScreen';
import type { RouteArgs } from '../navigation/Route';
import type { TailType } from './buttonTypes';
import { tails } from './tails';

type Props = { tailType?: TailType; onPress?: () => void; style?: StyleProp<ViewStyle> };

/**
 * An icon at the right end of the top bar. By default, a press opens the route that `tails` contains for this icon, if
 * any.
 */
export function HeaderTail({ tailType = 'logo', onPress, style }: Props) {
  const navigation = useNavigationIfInScreen();
  // A type without an entry in `tails` is shown as the logo.
  const { label, icon, route } = tails[tailType] ?? tails.logo;
  const openRoute = ([routeName, params]: RouteArgs) => navigation?.dispatch(CommonActions.navigate(routeName, params));
  const openDefaultRoute = route ? () => openRoute(route) : undefined;
  const handlePress = onPress ?? openDefaultRoute;

  // An icon with a label but no action still becomes a button, though a disabled one, so that its
  // label isn't lost. With neither, it is a plain view.
  const isDecorative = !handlePress && !label;
  if (isDecorative) return <View style={[styles.tail, style]}>{icon}</View>;
  return (
    <Touchable aria-label={label} disabled={!handlePress} onPress={handlePress} style={[styles.tail, style]}>
      {icon}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tail: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});
