/*
 * Draws one category of milestones as a label with an optional bar, in a small size with an icon
 * or a big size as a heading. The bar is split by the share of achieved and of flagged milestones,
 * and the rest stays gray. The achieved part grows with an animation, while the flagged part jumps
 * to its width.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { MilestoneCategory } from '@/modules/healthRecords/milestones/checklist';

import { GrowthMilestonesCategoryLabels, Icons, MilestoneStatuses, ProgressColors } from './categories';

type Props = {
  category: MilestoneCategory;
  /**
   * An entry without a value is neither achieved nor flagged, but it still counts in the total.
   */
  values: { value?: number }[];
  size?: 'big';
  showProgressBar?: boolean;
  progressColor?: string;
};

export function MilestoneProgressBar({
  category,
  values: milestones,
  size,
  showProgressBar = true,
  progressColor,
}: Props) {
  const CategoryIcon = Icons[category];
  const label = GrowthMilestonesCategoryLabels[category];
  const isBig = size === 'big';

  // With 10 milestones, 7 achieved and 1 flagged, the results are 70 and 10, which leaves 20% of
  // the bar gray. An empty list gives 0 / 0, which is NaN, so the bar is rendered only if there
  // are milestones.
  function getPercentage(milestoneValue: number) {
    const matchingMilestones = milestones.filter(({ value }) => value === milestoneValue);
    return (100 * matchingMilestones.length) / milestones.length;
  }
  const achievedPercentage = getPercentage(MilestoneStatuses.achieved);
  const flaggedPercentage = getPercentage(MilestoneStatuses.flagged);

  return (
    <View style={styles.row}>
      {!isBig && <CategoryIcon aria-hidden width={18} height={18} />}
      <Text
        role={isBig ? 'heading' : undefined}
        xClass={isBig ? 'Title3' : 'Body3'}
        style={isBig ? styles.bigLabel : styles.smallLabel}
      >
        {label}
      </Text>
      {showProgressBar && milestones.length > 0 && (
        <View role="progressbar" aria-label={label} aria-valuenow={Math.round(achievedPercentage)} style={styles.bar}>
          <AnimatedBarSection percentage={achievedPercentage} color={progressColor ?? ProgressColors[category]} />
          <View style={{ width: `${flaggedPercentage}%`, backgroundColor: ProgressColors.bad }} />
        </View>
      )}
    </View>
  );
}

/**
 * The native driver can't animate layout properties such as `width`, so it has to stay off here.
 */
const animationConfig = { duration: 400, easing: Easing.bezier(0.4, 0, 0.2, 1), useNativeDriver: false };

function AnimatedBarSection({ percentage, color }: { percentage: number; color: string }) {
  // The initializer function runs once, so the same animated value lasts through all renders. It
  // starts at 0, which makes the bar fill up when it first appears.
  const [animatedPercentage] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const animation = Animated.timing(animatedPercentage, { ...animationConfig, toValue: percentage });
    animation.start();
    // Stops the running animation before the next one starts or when the bar unmounts. The next
    // one continues from the width reached so far.
    return animation.stop;
  }, [animatedPercentage, percentage]);
  // Maps the number to a percentage string, for example 70 to '70%', because the width is relative
  // to the bar.
  const width = animatedPercentage.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return <Animated.View style={{ width, backgroundColor: color }} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  smallLabel: { minWidth: 115 },
  bigLabel: { minWidth: 145 },
  bar: {
    flex: 1,
    flexDirection: 'row',
    height: 10,
    overflow: 'hidden',
    borderRadius: 5,
    backgroundColor: Theme.Colors.brand.gray100,
  },
});
