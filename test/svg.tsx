import Svg, { type SvgProps } from 'react-native-svg';

/** In tests, this component replaces every imported SVG file. */
export default function SvgFile(props: SvgProps) {
  return <Svg {...props} />;
}
