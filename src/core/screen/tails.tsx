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

type Tail = {
  /** What the button is called; a tail without a name is a picture. */
  label?: string;
  drawing: ReactNode;
  /** The screen that it opens unless it is given a press of its own. */
  opens?: RouteArgs;
};

const size = { width: 24, height: 24 };
const color = Theme.Colors.brand.gray400;

const share = <LineIcon path="M12 15V3.5M8 7l4-3.5L16 7M7.5 10.5H5v10h14v-10h-2.5" {...size} />;
const sliders =
  'M4 7.5h7.5M16.5 7.5H20M4 16.5h3.5M12.5 16.5H20M14 10a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5M10 19a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5';

const help = (
  <Svg aria-hidden {...size} viewBox="0 0 24 24">
    <Circle cx={12} cy={12} r={10} fill={color} />
    <Path
      d="M9.2 9.4a2.8 2.8 0 1 1 4.2 2.4c-.9.5-1.4 1-1.4 2M12 17v.1"
      fill="none"
      stroke="white"
      strokeWidth={2}
      strokeLinecap="round"
    />
  </Svg>
);

const bookmark = (
  <Svg aria-hidden {...size} viewBox="0 0 24 24">
    <Path d="M7 4h10v16l-5-4-5 4z" fill={color} stroke={color} strokeWidth={1.8} strokeLinejoin="round" />
  </Svg>
);

const sharePage = (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: 5 }}>
    <Text xClass={['Label2', 'gray400']} allowFontScaling={false}>
      {Language.get('txt022')}
    </Text>
    {share}
  </View>
);

export const tails: Record<TailType, Tail> = {
  share: { label: 'Share', drawing: share },
  share2: { label: 'Share page', drawing: sharePage },
  logo: { drawing: <Logo {...size} /> },
  logoWhite: { drawing: <LogoWhite {...size} /> },
  settings: {
    label: 'Settings',
    drawing: <LineIcon path={sliders} {...size} />,
    opens: ['Flow__Accounts/AccountProfile'],
  },
  help: { label: 'Help', drawing: help, opens: ['FormScreen', { formType: 'HelpCenter' }] },
  bookmark: { label: 'Saved doctors', drawing: bookmark, opens: [DirectoryScreenNames.SavedDoctors] },
};
