import Svg, { type SvgProps } from 'react-native-svg';

/** What a test gets for any imported .svg file. */
export default function SvgFile(props: SvgProps) {
  return <Svg {...props} />;
}
