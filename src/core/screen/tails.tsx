/*
 * Defines the look, the screen reader label and the default route of each element for the right
 * end of the top bar. The icons are created once, when the module loads, and `tails` maps each
 * `TailType` to its entry.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import Logo from '@/assets/logo.svg';
import LogoWhite from '@/assets/logoWhite.svg';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Language } from '@/texts/Language';

import type { RouteArgs } from '../navigation/Route';
import { DirectoryScreenNames } from '../screenNames';
import type { TailType } from './buttonTypes';

/** A button or an icon at the right end of the top bar. */
type Tail = {
  /** The name for screen readers. A tail without a label is decorative. */
  label?: string;
  /**
   * The drawn icons for help and bookmark are hidden from screen readers, so `label` has to carry
   * the meaning.
   */
  icon: ReactNode;
  /** The route that a press opens by default. */
  route?: RouteArgs;
};

const iconSize = { width: 24, height: 24 };
const iconColor = Theme.Colors.brand.gray400;

const shareIcon = <LineIcon path="M12 15V3.5M8 7l4-3.5L16 7M7.5 10.5H5v10h14v-10h-2.5" {...iconSize} />;
/**
 * Two horizontal rails, each with a round knob in its gap. The upper knob has its centre at x = 14
 * and a radius of 2.5, so it fills the gap from 11.5 to 16.5. If you move a knob, move the ends of
 * its rail too.
 */
const slidersPath =
  'M4 7.5h7.5M16.5 7.5H20M4 16.5h3.5M12.5 16.5H20M14 10a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5M10 19a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5';

/**
 * The last part of the path, `v.1`, is almost no line at all. Its round caps and the stroke width
 * of 2 turn it into the dot of the question mark.
 */
const helpIcon = (
  <Svg aria-hidden {...iconSize} viewBox="0 0 24 24">
    <Circle cx={12} cy={12} r={10} fill={iconColor} />
    <Path
      d="M9.2 9.4a2.8 2.8 0 1 1 4.2 2.4c-.9.5-1.4 1-1.4 2M12 17v.1"
      fill="none"
      stroke="white"
      strokeWidth={2}
      strokeLinecap="round"
    />
  </Svg>
);

const bookmarkIcon = (
  <Svg aria-hidden {...iconSize} viewBox="0 0 24 24">
    <Path d="M7 4h10v16l-5-4-5 4z" fill={iconColor} stroke={iconColor} strokeWidth={1.8} strokeLinejoin="round" />
  </Svg>
);

const sharePageText = Language.get('txt022');
/**
 * The text doesn't grow with the phone's font size, because the top bar reserves a fixed margin of
 * 80 points for "share2".
 */
const shareIconWithText = (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: 5 }}>
    <Text xClass={['Label2', 'gray400']} allowFontScaling={false}>
      {sharePageText}
    </Text>
    {shareIcon}
  </View>
);

/**
 * The `Record` type makes the compiler demand an entry for every new `TailType`. The share entries
 * have no route, so their action must come from elsewhere.
 */
export const tails: Record<TailType, Tail> = {
  share: { label: 'Share', icon: shareIcon },
  share2: { label: 'Share page', icon: shareIconWithText },
  logo: { icon: <Logo {...iconSize} /> },
  logoWhite: { icon: <LogoWhite {...iconSize} /> },
  settings: {
    label: 'Settings',
    icon: <LineIcon path={slidersPath} {...iconSize} />,
    route: ['Flow__Accounts/AccountProfile'],
  },
  help: { label: 'Help', icon: helpIcon, route: ['FormScreen', { formType: 'HelpCenter' }] },
  bookmark: { label: 'Saved doctors', icon: bookmarkIcon, route: [DirectoryScreenNames.SavedDoctors] },
};
