import HeightIcon from '@tabler/icons/outline/ruler-measure-2.svg';
import WeightIcon from '@tabler/icons/outline/scale-outline.svg';

import { Theme } from '@/components/theme/Theme';

import { ChartLabelMappings } from './constants';
import { judgeLatest } from './range';

/** Line drawings; they take a `color`. */
export const growthIcons = { height: HeightIcon, weight: WeightIcon };

const { dodgerblue, mountainGreen } = Theme.Colors.brand;

/** The coloured line under the latest measurement. */
export function getNoteConfig(...measured: Parameters<typeof judgeLatest>) {
  const [kind] = measured;
  const { title } = ChartLabelMappings[kind];
  const note = (color: string, tint: string, label: string) => ({
    color,
    backgroundColor: `rgba(${tint}, 0.08)`,
    label,
    Icon: growthIcons[kind],
  });
  const verdict = judgeLatest(...measured);
  if (verdict === 'noStandard') return note(dodgerblue, '28, 158, 249', `Latest ${title}`);
  if (verdict === 'within') return note(mountainGreen, '37, 202, 133', `${title} is within expected range.`);
  if (verdict === 'outside') return note('#F87979', '248, 121, 121', `${title} may need attention.`);
  return undefined;
}

export type GrowthNote = NonNullable<ReturnType<typeof getNoteConfig>>;
