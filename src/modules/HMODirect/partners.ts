import Heart from 'fluentui-emoji/icons/flat/anatomical-heart.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import BackgroundShape from './zirarira/blob.svg';
import ZirariraLogo from './zirarira/seal.svg';

type SvgImage = ComponentType<SvgProps>;

type Partner = {
  label: string;
  logo_square: SvgImage;
  /** The background image at the bottom of the insurer's list of doctors. */
  blob: SvgImage;
  /** The colors of the lines between the parts of a screen. */
  colors: readonly [string, string, string];
  locale?: 'ceb';
  /** Names and pictures that replace those of the back end. The key is the doctor's `usertag`. */
  doctorDataRemap: Record<string, { name: string; Picture: SvgImage } | undefined>;
};

/**
 * The name, pictures and language of each insurer's screens, by partner code. The insurer's banners and the background
 * of the waiting screen have their own colors.
 */
export const KnownHMOPartnersInfo: Record<string, Partner | undefined> = {
  zirarira: {
    label: 'Rera Doduva',
    logo_square: ZirariraLogo,
    blob: BackgroundShape,
    colors: ['#7357A4', '#BD66C3', '#4A6DD4'],
    locale: 'ceb',
    doctorDataRemap: {
      'rera-doduva1': { name: 'Primary Care', Picture: Stethoscope },
      'zirarira-cardiology': { name: 'Cardiology', Picture: Heart },
    },
  },
};

export const slateGray = '#3E5360';
