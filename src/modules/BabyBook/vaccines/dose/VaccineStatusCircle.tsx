import CheckIcon from '@tabler/icons/filled/circle-check.svg';
import CrossIcon from '@tabler/icons/filled/circle-x.svg';
import EmptyCircleIcon from '@tabler/icons/outline/circle.svg';

import { Theme } from '@/components/theme/Theme';
import { DoseStatuses } from '@/modules/healthRecords/vaccines/types';

import type { DoseStatus } from './doseTexts';

const iconSize = { width: 24, height: 24 };

export function VaccineStatusCircle({ status }: { status?: DoseStatus }) {
  if (status === DoseStatuses.taken) {
    return <CheckIcon aria-hidden {...iconSize} color={Theme.Colors.brand.mountainGreen} />;
  }
  if (status === DoseStatuses.skipped) {
    return <CrossIcon aria-hidden {...iconSize} color={Theme.Colors.icon.warning} />;
  }
  return <EmptyCircleIcon aria-hidden {...iconSize} color="#A4A4A4" strokeWidth={1.5} />;
}
