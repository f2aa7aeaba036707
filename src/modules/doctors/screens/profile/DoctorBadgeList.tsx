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
import { badgeWidth, turn, useBadgeStrip } from './useBadgeStrip';

/** The badges that have a picture; that of the reply time shows the doctor's own hours. */
export const getProfileBadges = (badges: Badge[] = [], replyHours = 0): Badge[] =>
  badges
    .filter(({ icon }) => icon)
    .map((badge) =>
      badge.badgeid === 'REPLY_TIME_GUARANTEE' ? { ...badge, icon: ReplyTimeToIcon[replyHours] ?? badge.icon } : badge,
    );

const side = 49;
const dim = 0.5;

const glow = [
  [0, dim],
  [500, 1],
  [4300, 1],
  [4800, dim],
  [turn, dim],
].map(([time = 0, opacity = 1]) => ({ offset: time / turn, opacity, scale: 1 }));

/** Names one badge after another, for as long as it `cycles`. */
export function DoctorBadgeList({ data, cycles }: { data: Badge[]; cycles: boolean }) {
  const { active, round, isRunning, highlight, scrollProps, back, forth } = useBadgeStrip(data.length, cycles);
  if (!data.length) return null;

  return (
    <View style={styles.strip}>
      <View style={styles.row}>
        <Arrow label="Earlier badges" Drawing={ChevronLeft} onPress={back} />
        <ScrollView
          {...scrollProps}
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.list}
        >
          {data.map(({ badgeid, badgename, icon }, place) => {
            const picture = (
              <Image source={{ uri: icon }} contentFit="contain" accessibilityLabel="" style={styles.square} />
            );
            return (
              <Touchable
                key={badgeid ?? icon}
                aria-label={badgename || 'Badge'}
                onPress={() => highlight(place)}
                style={styles.badge}
              >
                {place === active && isRunning ? (
                  <Looping key={round} frames={glow} duration={turn}>
                    {picture}
                  </Looping>
                ) : (
                  <View style={place !== active && styles.dim}>{picture}</View>
                )}
              </Touchable>
            );
          })}
        </ScrollView>
        <Arrow label="More badges" Drawing={ChevronRight} onPress={forth} />
      </View>
      <Text xClass={['Body3', 'textCenter']}>{data[active]?.badgename ?? ''}</Text>
    </View>
  );
}

function Arrow({ label, Drawing, onPress }: { label: string; Drawing: typeof ChevronLeft; onPress?: () => void }) {
  if (!onPress) return <View style={styles.square} />;
  return (
    <Touchable aria-label={label} onPress={onPress} style={[styles.square, styles.centred]}>
      <Drawing aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 15, marginTop: 5, marginHorizontal: -10 },
  row: { flexDirection: 'row', alignItems: 'center' },
  list: { flexGrow: 1, justifyContent: 'center' },
  square: { width: side, height: side },
  centred: { alignItems: 'center', justifyContent: 'center' },
  badge: { width: badgeWidth, alignItems: 'center' },
  dim: { opacity: dim },
});
