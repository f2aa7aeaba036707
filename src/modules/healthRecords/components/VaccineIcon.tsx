import Svg, { G, Path, Rect, type SvgProps } from 'react-native-svg';

type Props = SvgProps & { mainFill?: string; secondFill?: string };

export const VaccineIcon = ({ mainFill = '#8F8AF9', secondFill = '#6A64E3', ...props }: Props) => (
  <Svg aria-hidden width={24} height={24} viewBox="0 0 24 24" {...props}>
    <G transform="rotate(-45 12 12)">
      <Path d="M12 -3V3" stroke={secondFill} strokeWidth={1.2} strokeLinecap="round" />
      <Path d="M12 19V24M9 24H15" stroke={secondFill} strokeWidth={2} strokeLinecap="round" />
      <Rect x={10.3} y={2.5} width={3.4} height={3.5} rx={0.8} fill={mainFill} />
      <Rect x={8} y={5} width={8} height={15} rx={1.6} fill={mainFill} />
      <Path d="M8 8H12M8 10.3H11M8 12.6H12M8 14.9H11M8 17.2H12" stroke="white" strokeWidth={0.9} />
    </G>
  </Svg>
);
