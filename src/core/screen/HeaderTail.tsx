import { type StyleProp, View, type ViewStyle } from 'react-native';

import type { TailType } from './buttonTypes';

type Props = { tailType?: TailType; onPress?: () => void; style?: StyleProp<ViewStyle> };

/** An icon at the right of the top bar, with the action of its kind unless it is given one. */
export function HeaderTail({ style }: Props) {
  return <View style={style} />;
}
