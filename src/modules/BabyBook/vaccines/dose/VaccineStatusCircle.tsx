import Check from '@tabler/icons/filled/circle-check.svg';
import Cross from '@tabler/icons/filled/circle-x.svg';
import Ring from '@tabler/icons/outline/circle.svg';

import { Theme } from '@/components/theme/Theme';
import { DoseStatuses } from '@/modules/healthRecords/vaccines/types';

import type { DoseStatus } from './doseTexts';

const size = { width: 24, height: 24 };

export function VaccineStatusCircle({ status }: { status?: DoseStatus }) {
  if (status === DoseStatuses.taken) return <Check aria-hidden {...size} color={Theme.Colors.brand.mountainGreen} />;
  if (status === DoseStatuses.skipped) return <Cross aria-hidden {...size} color={Theme.Colors.icon.warning} />;
  return <Ring aria-hidden {...size} color="#A4A4A4" strokeWidth={1.5} />;
}
