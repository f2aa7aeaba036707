import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { defaultStyle } from './shadowStyles';

/** A white card with rounded corners and a shadow. */
export function ShadowPanel({ style, ...touchableProps }: TouchableProps) {
  return <Touchable {...touchableProps} style={[defaultStyle, style]} />;
}
