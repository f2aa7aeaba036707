/*
 * Shows the picture, title and subtitle at the top of a clinic's schedule, with room for further
 * texts as children. The props select one of four variants, which set the text styles, the gap and
 * the size of the icon box. A clinic without a usable image gets an icon for a video call or a
 * hospital instead.
 */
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
  /**
   * Ignored in the variant `virtual`, which shows a fixed text.
   */
  subtitle?: string;
  /**
   * Selects a different variant only together with `forEarliestAvailability`. The icon gets
   * smaller in either case.
   */
  compact?: boolean;
  forEarliestAvailability?: boolean;
  children?: ReactNode;
};

const variants = {
  earliestCompact: { titleClass: 'Body5', subtitleClass: 'Body3', textGap: 5, iconBoxSize: 37 },
  earliest: { titleClass: 'Title3', subtitleClass: 'Body1', textGap: 3, iconBoxSize: 60 },
  onsite: { titleClass: 'Title1', subtitleClass: 'Body3', textGap: 5, iconBoxSize: 60 },
  virtual: { titleClass: 'Title1', subtitleClass: ['Body3', 'gray400'], textGap: 5, iconBoxSize: 60 },
} as const;

/**
 * The earliest availability takes precedence over `virtual`. A virtual clinic with the earliest
 * schedule therefore becomes `earliest` or `earliestCompact` and keeps its own subtitle, which
 * contains the time. It still gets the video icon, because that depends on `virtual` directly.
 */
function getVariantName({ forEarliestAvailability, compact, virtual }: Props): keyof typeof variants {
  if (forEarliestAvailability) return compact ? 'earliestCompact' : 'earliest';
  return virtual ? 'virtual' : 'onsite';
}

export function ScheduleHeader(props: Props) {
  const { virtual, title, compact, children } = props;
  const variantName = getVariantName(props);
  const { titleClass, subtitleClass, textGap, iconBoxSize } = variants[variantName];
  const imageUrl = fixDoctorImageURL(props.image);
  const subtitle = variantName === 'virtual' ? Language.get('txt422') : props.subtitle;
  const Icon = virtual ? Video : Hospital;
  // The smaller icon has to fit into the box of 37 in `earliestCompact`, where an icon of 37 would
  // leave no space inside the border.
  const iconSize = compact ? 30 : 37;

  // `iconBoxSize` applies to the icon alone. An image is 60 wide and high in all variants, so
  // compact headers align their content to the top.
  return (
    <View style={[styles.row, variantName === 'earliestCompact' && styles.alignedToTop]}>
      {imageUrl ? (
        <Image source={{ uri: imageUrl }} recyclingKey={imageUrl} accessibilityLabel="" style={styles.image} />
      ) : (
        <View aria-hidden style={[styles.iconBox, { width: iconBoxSize, height: iconBoxSize }]}>
          <Icon width={iconSize} height={iconSize} strokeWidth={1.3} color={Theme.Colors.brand.primary} />
        </View>
      )}
      <View style={[styles.texts, { gap: textGap }]}>
        {title ? (
          <Text selectable xClass={titleClass}>
            {title}
          </Text>
        ) : null}
        {subtitle ? (
          <Text selectable xClass={subtitleClass}>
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
  alignedToTop: { alignItems: 'flex-start' },
  image: { width: 60, height: 60, borderRadius: 10 },
  iconBox: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.Colors.brand.gray100,
  },
  texts: { flex: 1 },
});
