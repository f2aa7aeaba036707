import Hospital from '@tabler/icons/outline/building-hospital.svg';
import Video from '@tabler/icons/outline/video.svg';
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { fixDoctorImageURL } from '@/components/widgets/avatars/fixDoctorImageURL';
import { Language } from '@/texts/Language';

type Props = {
  image?: string;
  virtual?: boolean;
  title?: string;
  subtitle?: string;
  compact?: boolean;
  forEarliestAvailability?: boolean;
  /** Stands under the texts. */
  children?: ReactNode;
};

const looks = {
  earliestCompact: { title: 'Body5', subtitle: 'Body3', gap: 5, box: 37 },
  earliest: { title: 'Title3', subtitle: 'Body1', gap: 3, box: 60 },
  onsite: { title: 'Title1', subtitle: 'Body3', gap: 5, box: 60 },
  virtual: { title: 'Title1', subtitle: ['Body3', 'gray400'], gap: 5, box: 60 },
} as const;

function modeOf({ forEarliestAvailability, compact, virtual }: Props): keyof typeof looks {
  if (forEarliestAvailability) return compact ? 'earliestCompact' : 'earliest';
  return virtual ? 'virtual' : 'onsite';
}

/** A clinic's picture beside its name. */
export function ScheduleHeader(props: Props) {
  const { virtual, title, compact, children } = props;
  const mode = modeOf(props);
  const look = looks[mode];
  const image = fixDoctorImageURL(props.image);
  const subtitle = mode === 'virtual' ? Language.get('txt422') : props.subtitle;
  const Drawing = virtual ? Video : Hospital;
  const side = compact ? 30 : 37;

  return (
    <View style={[styles.row, mode === 'earliestCompact' && styles.atTop]}>
      {image ? (
        <Image source={{ uri: image }} recyclingKey={image} accessibilityLabel="" style={styles.picture} />
      ) : (
        <View aria-hidden style={[styles.frame, { width: look.box, height: look.box }]}>
          <Drawing width={side} height={side} strokeWidth={1.3} color={Theme.Colors.brand.primary} />
        </View>
      )}
      <View style={[styles.texts, { gap: look.gap }]}>
        {title ? (
          <Text selectable xClass={look.title}>
            {title}
          </Text>
        ) : null}
        {subtitle ? (
          <Text selectable xClass={look.subtitle}>
            {subtitle}
          </Text>
        ) : null}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  atTop: { alignItems: 'flex-start' },
  picture: { width: 60, height: 60, borderRadius: 10 },
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.gray100,
  },
  texts: { flex: 1 },
});
