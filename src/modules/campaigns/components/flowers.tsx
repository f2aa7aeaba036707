/*
 * Generates flower drawings as vector components and assigns them to the campaign themes.
 * `createFlower` runs once for each flower when the module loads, so the results are stable
 * component types that React can keep mounted between renders. The tables at the end refer to
 * these components: `ThemeAssets` places three of them on a campaign header, and
 * `CampaignBannerThemes` combines one with the color and opacity for a banner.
 */
import Svg, { Circle, Ellipse, type SvgProps } from 'react-native-svg';

import { ThemeScreenColors } from '../constants';

type FlowerOptions = { petalCount: number; petalColor: string; innerPetalColor: string; centerColor: string };

/**
 * The angles and radii are calculated once and shared by all renders of the flower. `props` is
 * spread last, so a caller's width and height replace the default of 100%.
 */
function createFlower({ petalCount, petalColor, innerPetalColor, centerColor }: FlowerOptions) {
  // Five petals give 0, 72, 144, 216 and 288 degrees. The angles stay below 360, so they are
  // distinct and can serve as keys.
  const angles = Array.from({ length: petalCount }, (_, index) => (360 * index) / petalCount);
  // More petals have to be narrower: five get a radius of 19, twelve get about 7.9. `petalCount`
  // must not be zero.
  const petalRadius = 95 / petalCount;
  const innerPetalRadius = petalRadius / 2.2;
  // Each petal is drawn upright, from y = 1 to y = 49, and then rotated around the center at (50,
  // 50). All outer petals come before all inner ones, since otherwise an outer petal would cover
  // its neighbor's inner one. The circle comes last and hides the spot where the petals meet.
  return (props: SvgProps) => (
    <Svg aria-hidden viewBox="0 0 100 100" width="100%" height="100%" {...props}>
      {angles.map((angle) => (
        <Ellipse
          key={angle}
          cx={50}
          cy={25}
          rx={petalRadius}
          ry={24}
          fill={petalColor}
          transform={`rotate(${angle} 50 50)`}
        />
      ))}
      {angles.map((angle) => (
        <Ellipse
          key={angle}
          cx={50}
          cy={35}
          rx={innerPetalRadius}
          ry={13}
          fill={innerPetalColor}
          transform={`rotate(${angle} 50 50)`}
        />
      ))}
      <Circle cx={50} cy={50} r={9} fill={centerColor} />
    </Svg>
  );
}

/**
 * Exported, like `flower4` and `flower5`, because the women's health section draws it too.
 */
export const flower1 = createFlower({
  petalCount: 5,
  petalColor: '#FFB3CB',
  innerPetalColor: '#FF8FB3',
  centerColor: '#FFE08A',
});
const flower2 = createFlower({
  petalCount: 6,
  petalColor: '#FFC4D6',
  innerPetalColor: '#FFA3C0',
  centerColor: '#FFFFFF',
});
const flower3 = createFlower({
  petalCount: 5,
  petalColor: '#FFFFFF',
  innerPetalColor: '#D7F8FF',
  centerColor: '#5CCBE6',
});
export const flower4 = createFlower({
  petalCount: 8,
  petalColor: '#7ADCF2',
  innerPetalColor: '#54C9E5',
  centerColor: '#FFFFFF',
});
export const flower5 = createFlower({
  petalCount: 12,
  petalColor: '#FFD66B',
  innerPetalColor: '#F7BE33',
  centerColor: '#D99A0B',
});
const flower6 = createFlower({
  petalCount: 7,
  petalColor: '#FFDD8C',
  innerPetalColor: '#FFCB54',
  centerColor: '#FFFFFF',
});
const flower7 = createFlower({
  petalCount: 6,
  petalColor: '#5FE083',
  innerPetalColor: '#3DCB64',
  centerColor: '#FFFFFF',
});
const flower8 = createFlower({
  petalCount: 9,
  petalColor: '#FFFFFF',
  innerPetalColor: '#D6FFE0',
  centerColor: '#FFD66B',
});

export type PositionedFlower = {
  /**
   * Stands for the result of any `createFlower` call, since they all have the same type.
   */
  source: typeof flower1;
  /**
   * Offsets from the edges of the containing view. Negative values push the flower past the edge,
   * where the header clips it.
   */
  position: { top?: number; bottom?: number; right: number };
  /**
   * Used for both the width and the height.
   */
  size: number;
  /**
   * In degrees. The header uses 0 if it is omitted.
   */
  rotation?: number;
};

/** The position of `flowerTwo` is relative to the subheading. The other positions are relative to the header. */
export const ThemeAssets = {
  pinkTheme: {
    flowerOne: { source: flower1, position: { top: -80, right: -30 }, size: 140, rotation: -150 },
    flowerTwo: { source: flower2, position: { bottom: -70, right: -128 }, size: 140 },
    flowerThree: { source: flower1, position: { top: 45, right: 55 }, size: 45, rotation: -90 },
  },
  blueTheme: {
    flowerOne: { source: flower4, position: { top: -50, right: -35 }, size: 108 },
    flowerTwo: { source: flower4, position: { bottom: -69, right: -128 }, size: 138 },
    flowerThree: { source: flower3, position: { top: 45, right: 65 }, size: 58 },
  },
  yellowTheme: {
    flowerOne: { source: flower6, position: { top: -55, right: -45 }, size: 124 },
    flowerTwo: { source: flower6, position: { bottom: -62, right: -124 }, size: 124 },
    flowerThree: { source: flower5, position: { top: 30, right: 55 }, size: 76 },
  },
  greenTheme: {
    flowerOne: { source: flower7, position: { top: -30, right: -25 }, size: 78, rotation: 15 },
    flowerTwo: { source: flower7, position: { bottom: -68, right: -137 }, size: 137 },
    flowerThree: { source: flower8, position: { top: 45, right: 45 }, size: 58 },
  },
} satisfies Record<string, Record<string, PositionedFlower>>;

/**
 * `bannerColor` is the strong `themeColor` here, not the pale `bannerColor` of `ThemeScreenColors`
 * that fills the header. For the pink theme, that is '#FF508A' instead of '#F8EDEA'.
 */
export const CampaignBannerThemes = {
  pinkTheme: { bannerColor: ThemeScreenColors.pinkTheme.themeColor, flowerSource: flower2, flowerOpacity: 0.5 },
  blueTheme: { bannerColor: ThemeScreenColors.blueTheme.themeColor, flowerSource: flower4, flowerOpacity: 0.2 },
  yellowTheme: { bannerColor: ThemeScreenColors.yellowTheme.themeColor, flowerSource: flower5, flowerOpacity: 0.2 },
  greenTheme: { bannerColor: ThemeScreenColors.greenTheme.themeColor, flowerSource: flower7, flowerOpacity: 0.2 },
};
