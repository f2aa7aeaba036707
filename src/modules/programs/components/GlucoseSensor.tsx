/*
 * Draws a round picture of a glucose sensor in the colours of the sensor programme.
 */
import Svg, { Circle, Path } from 'react-native-svg';

import { sensorProgramColors } from './ButtonDudeze';

const { navy, yellow } = sensorProgramColors;

/**
 * The shapes use a grid of 60 by 60 units that scales to `size`. Later shapes cover earlier ones,
 * so their order matters.
 */
export const GlucoseSensor = ({ size }: { size: number }) => (
  <Svg aria-hidden viewBox="0 0 60 60" width={size} height={size}>
    <Circle cx={30} cy={30} r={30} fill={yellow} />
    <Circle cx={26} cy={35} r={15} fill="#D5DBE3" />
    <Circle cx={26} cy={33} r={15} fill="white" />
    <Circle cx={26} cy={33} r={10} fill="none" stroke="#E6EAF0" strokeWidth={1.5} />
    <Circle cx={26} cy={33} r={2.5} fill="#9AA5B4" />
    <Path
      d="M36 16a20 20 0 0 1 8 9M40 11a26 26 0 0 1 10 12"
      fill="none"
      stroke={navy}
      strokeWidth={2.2}
      strokeLinecap="round"
    />
  </Svg>
);
