import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { defaultStyle } from './shadowStyles';

/** The app's card: white, rounded, with a soft shadow on every side. */
export function ShadowPanel({ style, ...rest }: TouchableProps) {
  return <Touchable {...rest} style={[defaultStyle, style]} />;
}
