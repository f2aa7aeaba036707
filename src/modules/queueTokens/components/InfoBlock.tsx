import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';

import { classInEffect, defaultClass, type ProfileClass } from './profileClasses';

type Look = { title: TextClass; subtitle: TextClass; titleLines?: number; subtitleLines?: number };

const defaultLook: Look = { title: 'Body1', subtitle: 'Body3', subtitleLines: 1 };

const looks: { [Name in ProfileClass]?: Look } = {
  ProfileItem: { title: 'Title1', subtitle: 'Body1' },
  /** For the top bar of a chat or a form. */
  ChattyCompact: { title: 'Body2', titleLines: 1, subtitle: 'Body3', subtitleLines: 1 },
  ClaimedProfileCompact: { title: 'Title1', titleLines: 2, subtitle: 'Body1', subtitleLines: 1 },
};

type Props = { title?: string; subtitle?: string; xClass?: ProfileClass; compact?: boolean };

/** A name, and what the person is. */
export function InfoBlock({ title, subtitle, xClass = defaultClass, compact = false }: Props) {
  const look = looks[classInEffect(xClass, compact)] ?? defaultLook;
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
