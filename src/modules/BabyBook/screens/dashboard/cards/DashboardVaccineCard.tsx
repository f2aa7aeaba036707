import { useNavigation } from '@react-navigation/native';
import Information from '@tabler/icons/outline/info-circle.svg';
import { useEffect } from 'react';

import { Text } from '@/components/text/StyledText';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import { VaccineStyleStates, type VaccineSummary } from '@/modules/healthRecords/vaccines/summary';

import { vaccineColors } from '../../../consultations/styles';
import { ScreenNames } from '../../../routeNames';
import type { WidgetProps } from '../../../widgets';
import { HalfCard } from './parts';

const colors = { ground: vaccineColors.backgroundColor, text: vaccineColors.textColor };

type Props = WidgetProps & { summary?: VaccineSummary; isWaiting: boolean; isOld: boolean };

export function DashboardVaccineCard({ summary, isWaiting, isOld, onWidgetRender }: Props) {
  const navigation = useNavigation();
  const color = summary && VaccineStyleStates[summary.state];

  useEffect(() => onWidgetRender?.('Vaccines', { immunizationDueStrings: summary }), [onWidgetRender, summary]);

  return (
    <HalfCard
      picture={<VaccineIcon width={32} height={32} />}
      title="Vaccines"
      label={summary?.labelString}
      isWaiting={isWaiting}
      isOld={isOld}
      colors={colors}
      onPress={() => navigation.navigate(ScreenNames.profileVaccineSchedule, { source: 'dashboard' })}
    >
      {summary?.state !== 'None' && <Information aria-hidden width={14} height={14} color={color} />}
      <Text xClass={['Body5', 'flexShrink']} style={{ color }}>
        {summary?.statusString}
      </Text>
    </HalfCard>
  );
}
