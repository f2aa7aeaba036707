import ChevronLeft from '@tabler/icons/outline/chevron-left.svg';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import { Image } from 'expo-image';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';
import type { Badge } from '@/modules/directory/types';

import { ReplyTimeToIcon } from '../../constants';
import { badgeWidth, highlightDuration, useBadgeRow } from './useBadgeRow';

export function getProfileBadges(badges: Badge[] = [], replyTimeHours = 0): Badge[] {
  const badgesWithIcon = badges.filter(({ icon }) => icon);
  return badgesWithIcon.map((badge) => {
    if (badge.badgeid !== 'REPLY_TIME_GUARANTEE') return badge;
    return { ...badge, icon: ReplyTimeToIcon[replyTimeHours] ?? badge.icon };
  });
}

const iconSize = 49;
const dimOpacity = 0.5;

/** Fades the highlighted badge in and out. `time` is in milliseconds. */
const highlightFrames = [
  { time: 0, opacity: dimOpacity },
  { time: 500, opacity: 1 },
  { time: 4300, opacity: 1 },
  { time: 4800, opacity: dimOpacity },
  { time: highlightDuration, opacity: dimOpacity },
].map(({ time, opacity }) => ({ offset: time / highlightDuration, opacity, scale: 1 }));

type Props = { data: Badge[]; shouldCycle: boolean };

/** A row of badges. Highlights one badge after another while `shouldCycle` is true, and shows its name. */
export function DoctorBadgeList({ data: badges, shouldCycle }: Props) {
  const badgeRow = useBadgeRow(badges.length, shouldCycle);
  const { activeIndex } = badgeRow;
  if (!badges.length) return null;

  const renderIcon = (icon: Badge['icon'], index: number) => {
    const image = <Image source={{ uri: icon }} contentFit="contain" accessibilityLabel="" style={styles.icon} />;
    const isActive = index === activeIndex;
    const isAnimated = isActive && badgeRow.isCycling;
    if (!isAnimated) return <View style={!isActive && styles.dim}>{image}</View>;
    return (
      // The key restarts the animation when the same badge is highlighted again.
      <Looping key={badgeRow.highlightCount} frames={highlightFrames} duration={highlightDuration}>
        {image}
      </Looping>
    );
  };
  return (
    <View style={styles.container}>
      <View style={styles.row}>
        <ArrowButton label="Earlier badges" Icon={ChevronLeft} onPress={badgeRow.scrollBack} />
        <ScrollView
          {...badgeRow.scrollProps}
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.badges}
        >
          {badges.map(({ badgeid, badgename, icon }, index) => (
            <Touchable
              key={badgeid ?? icon}
              aria-label={badgename || 'Badge'}
              onPress={() => badgeRow.highlightBadge(index)}
              style={styles.badge}
            >
              {renderIcon(icon, index)}
            </Touchable>
          ))}
        </ScrollView>
        <ArrowButton label="More badges" Icon={ChevronRight} onPress={badgeRow.scrollForward} />
      </View>
      <Text xClass={['Body3', 'textCenter']}>{badges[activeIndex]?.badgename ?? ''}</Text>
    </View>
  );
}

type ArrowButtonProps = { label: string; Icon: typeof ChevronLeft; onPress?: () => void };

/** Without `onPress`, renders an empty space of the same size. */
function ArrowButton({ label, Icon, onPress }: ArrowButtonProps) {
  if (!onPress) return <View style={styles.icon} />;
  return (
    <Touchable aria-label={label} onPress={onPress} style={[styles.icon, styles.centered]}>
      <Icon aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  container: { gap: 15, marginTop: 5, marginHorizontal: -10 },
  row: { flexDirection: 'row', alignItems: 'center' },
  badges: { flexGrow: 1, justifyContent: 'center' },
  icon: { width: iconSize, height: iconSize },
  centered: { alignItems: 'center', justifyContent: 'center' },
  badge: { width: badgeWidth, alignItems: 'center' },
  dim: { opacity: dimOpacity },
});
