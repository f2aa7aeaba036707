import Svg, { type SvgProps } from 'react-native-svg';

/** Replaces every imported SVG file in tests. */
export default function SvgFile(props: SvgProps) {
  return <Svg {...props} />;
}
