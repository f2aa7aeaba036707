import Bulb from '@tabler/icons/outline/bulb.svg';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { useSelectedBaby } from '../../babies/useSelectedBaby';
import { ChartLabelMappings, GrowthChartTypeValues } from '../../growth/constants';
import { growthIcons } from '../../growth/note';
import { useVitalsData } from '../../growth/useVitalsData';
import { getRandomMilestone } from '../../milestones/checklist';
import { useBirthdateInfo } from '../../milestones/useMilestoneData';
import { useDashboardDataFetcher } from '../../useDashboardDataFetcher';
import { vaccineStatusColors } from '../../vaccines/summary';
import { VaccineIcon } from '../VaccineIcon';

export const textColors = { primary: '#302D89', secondary: '#626262' };

const { purple } = Theme.Colors.brand;

export const IconRow = ({ icon, caption, children }: { icon: ReactNode; caption: string; children?: ReactNode }) => (
  <View style={styles.row}>
    {icon}
    <View style={styles.texts}>
      <Text xClass="Label1" style={styles.caption}>
        {caption}
      </Text>
      {children}
    </View>
  </View>
);

export const CardText = ({ color = textColors.primary, children }: { color?: string; children: string }) => (
  <Text xClass="Body5" numberOfLines={2} style={{ color }}>
    {children}
  </Text>
);

const spinner = <ActivityIndicator showLogo={false} size={17} style={{ alignSelf: 'flex-start' }} />;

export function VaccinePreview() {
  const { vaccines, vaccineSummary } = useDashboardDataFetcher();
  if (vaccines.hasFailed) return <CardText>The vaccines could not be loaded.</CardText>;
  return (
    <IconRow icon={<VaccineIcon />} caption={vaccineSummary?.labelString ?? 'Vaccines'}>
      {vaccineSummary ? (
        <CardText color={vaccineStatusColors[vaccineSummary.state]}>{vaccineSummary.statusString}</CardText>
      ) : (
        spinner
      )}
    </IconRow>
  );
}

export function GrowthPreview() {
  const { latestVitals, isWaiting, hasFailed } = useVitalsData();
  if (hasFailed) return <CardText>The measurements could not be loaded.</CardText>;
  return (
    <View style={styles.measurements}>
      {Object.values(GrowthChartTypeValues).map((chartType) => {
        const Icon = growthIcons[chartType];
        const { title, latestVitalString: formatLatestVital } = ChartLabelMappings[chartType];
        return (
          <IconRow key={chartType} icon={<Icon aria-hidden width={24} height={24} color={purple} />} caption={title}>
            {isWaiting ? spinner : <CardText>{formatLatestVital(latestVitals)}</CardText>}
          </IconRow>
        );
      })}
    </View>
  );
}

export function MilestonesPreview() {
  const { ageGroup } = useBirthdateInfo(useSelectedBaby().selectedBabyToken);
  const milestoneTitle = useMemo(() => getRandomMilestone(ageGroup?.id), [ageGroup]);
  return (
    <View>
      <IconRow icon={<Bulb aria-hidden width={18} height={18} color={purple} />} caption="What to expect" />
      <CardText>{milestoneTitle}</CardText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 2 },
  caption: { color: textColors.secondary },
  measurements: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
