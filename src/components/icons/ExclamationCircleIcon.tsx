/*
 * Draws a disc with an exclamation mark cut out of it.
 */
import Svg, { Path, type SvgProps } from 'react-native-svg';

const circlePath = 'M0 15a15 15 0 1 0 30 0a15 15 0 1 0-30 0Z';
const barPath = 'M14.15 7.1h1.7a1 1 0 0 1 1 1v7a1 1 0 0 1-1 1h-1.7a1 1 0 0 1-1-1v-7a1 1 0 0 1 1-1Z';
const dotPath = 'M14.15 19.5h1.7a1 1 0 0 1 1 1v1.4a1 1 0 0 1-1 1h-1.7a1 1 0 0 1-1-1v-1.4a1 1 0 0 1 1-1Z';

/**
 * The three shapes form one path because `evenodd` leaves holes only where parts of the same path
 * overlap.
 */
export function ExclamationCircleIcon({ color = '#d4fc00', ...props }: SvgProps) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 30 30" {...props}>
      <Path d={circlePath + barPath + dotPath} fill={color} fillRule="evenodd" />
    </Svg>
  );
}
