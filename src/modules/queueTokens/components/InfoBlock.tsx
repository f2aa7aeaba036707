import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';

type Look = { title: TextClass; subtitle: TextClass; titleLines?: number; subtitleLines?: number };

const looks = {
  defaultStyle: { title: 'Body1', subtitle: 'Body3', subtitleLines: 1 },
  ProfileItem: { title: 'Title1', subtitle: 'Body1' },
  /** For the top bar of a chat or a form. */
  Chatty: { title: 'Body2', titleLines: 1, subtitle: 'Body3', subtitleLines: 1 },
  ClaimedProfile: { title: 'Title1', titleLines: 2, subtitle: 'Body1', subtitleLines: 1 },
} satisfies Record<string, Look>;

type Props = { title?: string; subtitle?: string; xClass?: keyof typeof looks };

/** A name, and what the person is. */
export function InfoBlock({ title, subtitle, xClass = 'defaultStyle' }: Props) {
  const look: Look = looks[xClass];
  if (!title) return null;
  return (
    <View style={{ flexShrink: 1 }}>
      <Text xClass={look.title} numberOfLines={look.titleLines}>
        {title}
      </Text>
      {!!subtitle && (
        <Text xClass={[look.subtitle, 'gray400']} numberOfLines={look.subtitleLines}>
          {subtitle}
        </Text>
      )}
    </View>
  );
}
