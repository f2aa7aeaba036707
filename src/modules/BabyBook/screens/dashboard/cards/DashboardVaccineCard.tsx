import { useNavigation } from '@react-navigation/native';
import Information from '@tabler/icons/outline/info-circle.svg';
import { useEffect } from 'react';

import { Text } from '@/components/text/StyledText';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import { noVerdict, VaccineStyleStates } from '@/modules/healthRecords/vaccines/summary';
import { useImmunizationCardSummary } from '@/modules/healthRecords/vaccines/useImmunizations';

import { vaccineTint } from '../../../consultations/looks';
import { ScreenNames } from '../../../routeNames';
import type { WidgetProps } from '../../../widgets';
import { HalfCard } from './parts';

const colors = { ground: vaccineTint.backgroundColor, text: vaccineTint.textColor };

export function DashboardVaccineCard({ hasFailed, onWidgetRender }: WidgetProps & { hasFailed: boolean }) {
  const navigation = useNavigation();
  const { immunizationDueStrings, showInformationIcon } = useImmunizationCardSummary(hasFailed);
  const { labelString, statusString, state } = immunizationDueStrings;
  const color = VaccineStyleStates[state];

  useEffect(() => onWidgetRender?.('Vaccines', { immunizationDueStrings }), [onWidgetRender, immunizationDueStrings]);

  return (
    <HalfCard
      picture={<VaccineIcon width={32} height={32} />}
      title="Vaccines"
      label={immunizationDueStrings === noVerdict ? undefined : labelString}
      colors={colors}
      onPress={() => navigation.navigate(ScreenNames.profileVaccineSchedule, { source: 'dashboard' })}
    >
      {showInformationIcon && <Information aria-hidden width={14} height={14} color={color} />}
      <Text xClass={['Body5', 'flexShrink']} style={{ color }}>
        {hasFailed ? 'Could not be loaded' : statusString}
      </Text>
    </HalfCard>
  );
}
