import House from 'fluentui-emoji/icons/flat/house-with-garden.svg';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';

const picturesByOrderType: Partial<Record<string, typeof Pill>> = {
  medicine: Pill,
  diagnostics: Microscope,
  hpexpress: Microscope,
};

/** Returns the icon for the header of an order card. */
export const getLeftIcon = (ordertype = '') => (
  <ColorIllustration picture={picturesByOrderType[ordertype] ?? House} size={48} />
);
