/*
 * Draws three baby faces that share one head and differ in eyes, mouth and extras. SVG paints in
 * document order, so later shapes cover earlier ones. The caller's props come after the defaults
 * and can replace the size or colours.
 */
import Svg, { Circle, Ellipse, G, Path, Rect, type SvgProps } from 'react-native-svg';

const brown = '#6B3E26';
/**
 * `as const` keeps `'round'` a literal type, which the `strokeLinecap` prop requires.
 */
const lineStyle = { stroke: brown, strokeWidth: 1.3, strokeLinecap: 'round', fill: 'none' } as const;

/**
 * The ears are a single bar from x = 0.5 to 33.5. The face, from 3 to 31, covers its middle and
 * leaves 2.5 units on each side.
 */
function Head() {
  const ears = <Rect x={0.5} y={14.5} width={33} height={7.5} rx={3.75} fill="#EDB185" />;
  const face = <Ellipse cx={17} cy={18} rx={14} ry={14.5} fill="#FBD0A9" />;
  const curl = <Path d="M17.5 2c-3 1-4 4.5-1.8 6 1.7 1.1 3.5-.4 2.6-2" {...lineStyle} />;
  const leftCheek = <Circle cx={8.5} cy={21.5} r={2.2} fill="#F8A898" />;
  const rightCheek = <Circle cx={25.5} cy={21.5} r={2.2} fill="#F8A898" />;
  return (
    <>
      {ears}
      {face}
      {curl}
      {leftCheek}
      {rightCheek}
    </>
  );
}

export const BabyFaceIcon = (props: SvgProps) => (
  <Svg aria-hidden width={34} height={34} viewBox="0 0 34 34" {...props}>
    <Head />
    <Path d="M9.5 17.5q2.2-3 4.4 0M20.1 17.5q2.2-3 4.4 0" {...lineStyle} />
    <Path d="M13 22.5h8a4 4.2 0 0 1-8 0z" fill="#B5473C" />
  </Svg>
);

/**
 * The view box is 36 wide, so moving the 34-unit head by 1 centres it.
 */
export const BabyFaceNeutralIcon = (props: SvgProps) => (
  <Svg aria-hidden width={36} height={33} viewBox="0 0 36 33" {...props}>
    <G transform="translate(1 0)">
      <Head />
      <Circle cx={11.7} cy={16.8} r={1.7} fill={brown} />
      <Circle cx={22.3} cy={16.8} r={1.7} fill={brown} />
      <Path d="M14.5 24.5h5" {...lineStyle} />
    </G>
  </Svg>
);

/**
 * The thin red line has to follow the wide grey one, or it would be hidden.
 */
export const BabyFaceSickIcon = (props: SvgProps) => (
  <Svg aria-hidden width={34} height={34} viewBox="0 0 34 34" {...props}>
    <Head />
    <Rect x={9} y={8.5} width={16} height={5} rx={2} fill="#9AD4FC" />
    <Path d="M9.5 16.5q2.2 2.4 4.4 0M20.1 16.5q2.2 2.4 4.4 0M13.5 25.5q3.5-3 7 0" {...lineStyle} />
    <Path d="m19.5 25 11 5.5" stroke="#C9D3DA" strokeWidth={3.2} strokeLinecap="round" />
    <Path d="m19.5 25 7 3.5" stroke="#FF4B54" strokeWidth={1.3} strokeLinecap="round" />
  </Svg>
);
