import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { defaultStyle } from './shadowStyles';

/** The app's usual card: a white, rounded box with a shadow. It can be pressed if it has an `onPress`. */
export function ShadowPanel({ style, ...touchableProps }: TouchableProps) {
  return <Touchable {...touchableProps} style={[defaultStyle, style]} />;
}
