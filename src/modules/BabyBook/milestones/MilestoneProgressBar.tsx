import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { MilestoneCategory } from '@/modules/healthRecords/milestones/checklist';

import { GrowthMilestonesCategoryLabels, Icons, MilestoneValues, ProgressColors } from './categories';

type Props = {
  category: MilestoneCategory;
  values: { value?: number }[];
  size?: 'big';
  showProgressBar?: boolean;
  progressColor?: string;
};

export function MilestoneProgressBar({ category, values, size, showProgressBar = true, progressColor }: Props) {
  const Icon = Icons[category];
  const label = GrowthMilestonesCategoryLabels[category];
  const percentOf = (wanted: number) => (100 * values.filter(({ value }) => value === wanted).length) / values.length;
  const achieved = percentOf(MilestoneValues.achieved);
  const isBig = size === 'big';
  return (
    <View style={styles.row}>
      {!isBig && <Icon aria-hidden width={18} height={18} />}
      <Text
        role={isBig ? 'heading' : undefined}
        xClass={isBig ? 'Title3' : 'Body3'}
        style={labelStyles[size ?? 'small']}
      >
        {label}
      </Text>
      {showProgressBar && values.length > 0 && (
        <View role="progressbar" aria-label={label} aria-valuenow={Math.round(achieved)} style={styles.track}>
          <Growing percent={achieved} color={progressColor ?? ProgressColors[category]} />
          <View style={{ width: `${percentOf(MilestoneValues.flagged)}%`, backgroundColor: ProgressColors.bad }} />
        </View>
      )}
    </View>
  );
}

const motion = { duration: 400, easing: Easing.bezier(0.4, 0, 0.2, 1), useNativeDriver: false };

function Growing({ percent, color }: { percent: number; color: string }) {
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const growth = Animated.timing(shown, { ...motion, toValue: percent });
    growth.start();
    return growth.stop;
  }, [shown, percent]);
  const width = shown.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return <Animated.View style={{ width, backgroundColor: color }} />;
}

const labelStyles = StyleSheet.create({ small: { minWidth: 115 }, big: { minWidth: 145 } });

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: {
    flex: 1,
    flexDirection: 'row',
    height: 10,
    overflow: 'hidden',
    borderRadius: 5,
    backgroundColor: Theme.Colors.brand.gray100,
  },
});
