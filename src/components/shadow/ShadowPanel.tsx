import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { defaultStyle } from './shadowStyles';

export function ShadowPanel({ style, ...touchableProps }: TouchableProps) {
  return <Touchable {...touchableProps} style={[defaultStyle, style]} />;
}
