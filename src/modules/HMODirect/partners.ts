import Heart from 'fluentui-emoji/icons/flat/anatomical-heart.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import Blob from './zirarira/blob.svg';
import Seal from './zirarira/seal.svg';

type Drawing = ComponentType<SvgProps>;

type Partner = {
  label: string;
  logo_square: Drawing;
  /** Behind the foot of its list of doctors. */
  blob: Drawing;
  colors: readonly [string, string, string];
  locale?: 'ceb';
  /** By usertag, what the app shows in place of the back end's name and picture. */
  doctorDataRemap: Record<string, { name: string; Picture: Drawing } | undefined>;
};

/** How each insurer looks, by partner code. */
export const KnownHMOPartnersInfo: Record<string, Partner | undefined> = {
  zirarira: {
    label: 'Rera Doduva',
    logo_square: Seal,
    blob: Blob,
    colors: ['#7357A4', '#BD66C3', '#4A6DD4'],
    locale: 'ceb',
    doctorDataRemap: {
      'rera-doduva1': { name: 'Primary Care', Picture: Stethoscope },
      'zirarira-cardiology': { name: 'Cardiology', Picture: Heart },
    },
  },
};

export const slate = '#3E5360';
