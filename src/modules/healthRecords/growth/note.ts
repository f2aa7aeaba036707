import HeightIcon from '@tabler/icons/outline/ruler-measure-2.svg';
import WeightIcon from '@tabler/icons/outline/scale-outline.svg';

import { Theme } from '@/components/theme/Theme';
import type { Time } from '@/core/dates/instants';

import { assessLatestVital } from './assessLatestVital';
import { ChartLabelMappings } from './constants';
import type { ChartType, LatestVitals } from './types';

export const growthIcons = { height: HeightIcon, weight: WeightIcon };

const { dodgerblue, mountainGreen } = Theme.Colors.brand;

/** Returns a note that says whether the latest height or weight is normal. */
export function getNoteConfig(
  chartType: ChartType,
  gender: string | number | undefined,
  birthdate: Time | undefined,
  latestVitals?: LatestVitals,
) {
  const { title } = ChartLabelMappings[chartType];
  const createNote = (color: string, rgbValues: string, label: string) => ({
    color,
    backgroundColor: `rgba(${rgbValues}, 0.08)`,
    label,
    Icon: growthIcons[chartType],
  });
  switch (assessLatestVital(chartType, gender, birthdate, latestVitals)) {
    case 'noStandard':
      return createNote(dodgerblue, '28, 158, 249', `Latest ${title}`);
    case 'withinRange':
      return createNote(mountainGreen, '37, 202, 133', `${title} is within expected range.`);
    case 'outsideRange':
      return createNote('#F87979', '248, 121, 121', `${title} may need attention.`);
    default:
      return undefined;
  }
}

export type GrowthNote = NonNullable<ReturnType<typeof getNoteConfig>>;
