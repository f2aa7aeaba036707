import Svg, { Circle, Ellipse, type SvgProps } from 'react-native-svg';

import { ThemeScreenColors } from '../constants';

const flower = (petals: number, color: string, inner: string, heart: string) => {
  const turns = Array.from({ length: petals }, (_, place) => (360 * place) / petals);
  const width = 95 / petals;
  return (props: SvgProps) => (
    <Svg aria-hidden viewBox="0 0 100 100" width="100%" height="100%" {...props}>
      {turns.map((turn) => (
        <Ellipse key={turn} cx={50} cy={25} rx={width} ry={24} fill={color} transform={`rotate(${turn} 50 50)`} />
      ))}
      {turns.map((turn) => (
        <Ellipse key={turn} cx={50} cy={35} rx={width / 2.2} ry={13} fill={inner} transform={`rotate(${turn} 50 50)`} />
      ))}
      <Circle cx={50} cy={50} r={9} fill={heart} />
    </Svg>
  );
};

export const flower1 = flower(5, '#FFB3CB', '#FF8FB3', '#FFE08A');
const flower2 = flower(6, '#FFC4D6', '#FFA3C0', '#FFFFFF');
const flower3 = flower(5, '#FFFFFF', '#D7F8FF', '#5CCBE6');
export const flower4 = flower(8, '#7ADCF2', '#54C9E5', '#FFFFFF');
export const flower5 = flower(12, '#FFD66B', '#F7BE33', '#D99A0B');
const flower6 = flower(7, '#FFDD8C', '#FFCB54', '#FFFFFF');
const flower7 = flower(6, '#5FE083', '#3DCB64', '#FFFFFF');
const flower8 = flower(9, '#FFFFFF', '#D6FFE0', '#FFD66B');

export type PlacedFlower = {
  source: typeof flower1;
  place: { top?: number; bottom?: number; right: number };
  size: number;
  rotation?: number;
};

/** In a header, the second flower stands at the subheading's corner and the others at the band's. */
export const ThemeAssets = {
  pinkTheme: {
    flowerOne: { source: flower1, place: { top: -80, right: -30 }, size: 140, rotation: -150 },
    flowerTwo: { source: flower2, place: { bottom: -70, right: -128 }, size: 140 },
    flowerThree: { source: flower1, place: { top: 45, right: 55 }, size: 45, rotation: -90 },
  },
  blueTheme: {
    flowerOne: { source: flower4, place: { top: -50, right: -35 }, size: 108 },
    flowerTwo: { source: flower4, place: { bottom: -69, right: -128 }, size: 138 },
    flowerThree: { source: flower3, place: { top: 45, right: 65 }, size: 58 },
  },
  yellowTheme: {
    flowerOne: { source: flower6, place: { top: -55, right: -45 }, size: 124 },
    flowerTwo: { source: flower6, place: { bottom: -62, right: -124 }, size: 124 },
    flowerThree: { source: flower5, place: { top: 30, right: 55 }, size: 76 },
  },
  greenTheme: {
    flowerOne: { source: flower7, place: { top: -30, right: -25 }, size: 78, rotation: 15 },
    flowerTwo: { source: flower7, place: { bottom: -68, right: -137 }, size: 137 },
    flowerThree: { source: flower8, place: { top: 45, right: 45 }, size: 58 },
  },
} satisfies Record<string, Record<string, PlacedFlower>>;

export const CampaignBannerThemes = {
  pinkTheme: { bannerColor: ThemeScreenColors.pinkTheme.themeColor, flowerSource: flower2, flowerOpacity: 0.5 },
  blueTheme: { bannerColor: ThemeScreenColors.blueTheme.themeColor, flowerSource: flower4, flowerOpacity: 0.2 },
  yellowTheme: { bannerColor: ThemeScreenColors.yellowTheme.themeColor, flowerSource: flower5, flowerOpacity: 0.2 },
  greenTheme: { bannerColor: ThemeScreenColors.greenTheme.themeColor, flowerSource: flower7, flowerOpacity: 0.2 },
};
