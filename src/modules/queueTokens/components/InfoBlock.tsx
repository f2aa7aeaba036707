/*
 * Shows a title with an optional subtitle, in text styles that depend on the card. The card style
 * and the compact flag go through `chooseCardStyle`, and its result selects the text format.
 * Without a title nothing is rendered, even if there is a subtitle.
 */
import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';

import { type CardStyle, chooseCardStyle, defaultCardStyle } from './cardStyles';

type TextFormat = { titleClass: TextClass; subtitleClass: TextClass; titleLines?: number; subtitleLines?: number };

const defaultTextFormat: TextFormat = { titleClass: 'Body1', subtitleClass: 'Body3', subtitleLines: 1 };

/**
 * An entry replaces the default format completely instead of being merged with it. ProfileItem
 * sets no `subtitleLines`, so its subtitle can wrap, while the default cuts it to one line.
 */
const specialTextFormats: { [Name in CardStyle]?: TextFormat } = {
  ProfileItem: { titleClass: 'Title1', subtitleClass: 'Body1' },
  ChattyCompact: { titleClass: 'Body2', titleLines: 1, subtitleClass: 'Body3', subtitleLines: 1 },
  ClaimedProfileCompact: { titleClass: 'Title1', titleLines: 2, subtitleClass: 'Body1', subtitleLines: 1 },
};

type Props = { title?: string; subtitle?: string; xClass?: CardStyle; compact?: boolean };

/** A person's name, and a subtitle such as "Patient" or the doctor's specialty. */
export function InfoBlock({ title, subtitle, xClass: baseStyle = defaultCardStyle, compact = false }: Props) {
  if (!title) return null;
  const cardStyle = chooseCardStyle(baseStyle, { isCompact: compact });
  const { titleClass, titleLines, subtitleClass, subtitleLines } = specialTextFormats[cardStyle] ?? defaultTextFormat;
  return (
    <View style={{ flexShrink: 1 }}>
      <Text xClass={titleClass} numberOfLines={titleLines}>
        {title}
      </Text>
      {!!subtitle && (
        <Text xClass={[subtitleClass, 'gray400']} numberOfLines={subtitleLines}>
          {subtitle}
        </Text>
      )}
    </View>
  );
}
