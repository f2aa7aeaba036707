import House from 'fluentui-emoji/icons/flat/house-with-garden.svg';
import Microscope from 'fluentui-emoji/icons/flat/microscope.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';

const pictures: Partial<Record<string, typeof Pill>> = {
  medicine: Pill,
  diagnostics: Microscope,
  hpexpress: Microscope,
};

/** What kind of order it is, for the head of its card. */
export const getLeftIcon = (ordertype = '') => <ColorIllustration picture={pictures[ordertype] ?? House} size={48} />;
