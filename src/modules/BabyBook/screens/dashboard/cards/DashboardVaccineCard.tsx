/*
 * Shows the vaccine status of the selected baby in a half-width card and opens the vaccine
 * schedule when pressed. The summary and its loading state come from the parent as props, so the
 * card requests nothing itself.
 */
import { useNavigation } from '@react-navigation/native';
import InformationIcon from '@tabler/icons/outline/info-circle.svg';
import { useEffect } from 'react';

import { Text } from '@/components/text/StyledText';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import { type VaccineSummary, vaccineStatusColors } from '@/modules/healthRecords/vaccines/summary';

import { vaccineColors } from '../../../consultations/styles';
import { ScreenNames } from '../../../routeNames';
import type { WidgetProps } from '../../../widgets';
import { HalfCard } from './parts';

const colors = { background: vaccineColors.backgroundColor, text: vaccineColors.textColor };

type Props = WidgetProps & { summary?: VaccineSummary; isLoading: boolean; isOutdated: boolean };

export function DashboardVaccineCard({ summary: vaccineSummary, isLoading, isOutdated, onWidgetRender }: Props) {
  const navigation = useNavigation();
  // The state of the summary selects one colour for both icon and text. It is undefined as long as
  // there is no summary.
  const statusColor = vaccineSummary && vaccineStatusColors[vaccineSummary.state];

  // Also runs before the summary has arrived, so the first report can contain undefined. A new
  // summary object triggers another one.
  useEffect(() => {
    onWidgetRender?.('Vaccines', { immunizationDueStrings: vaccineSummary });
  }, [onWidgetRender, vaccineSummary]);

  const openVaccineHistory = () => navigation.navigate(ScreenNames.profileVaccineSchedule, { source: 'dashboard' });

  return (
    <HalfCard
      picture={<VaccineIcon width={32} height={32} />}
      title="Vaccines"
      label={vaccineSummary?.labelString}
      isLoading={isLoading}
      isOutdated={isOutdated}
      colors={colors}
      onPress={openVaccineHistory}
    >
      {/* `HalfCard` hides this content until the summary has loaded. */}
      {vaccineSummary?.state !== 'None' && <InformationIcon aria-hidden width={14} height={14} color={statusColor} />}
      <Text xClass={['Body5', 'flexShrink']} style={{ color: statusColor }}>
        {vaccineSummary?.statusString}
      </Text>
    </HalfCard>
  );
}
