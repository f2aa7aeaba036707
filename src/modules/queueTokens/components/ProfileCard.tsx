import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/Avatar';

type Look = { picture: number; title: TextClass; titleLines: number; subtitle: TextClass };

const looks = {
  /** For the top bar of a chat or a form. */
  Chatty: { picture: 36, title: 'Body2', titleLines: 1, subtitle: 'Body3' },
  ClaimedProfile: { picture: 48, title: 'Title1', titleLines: 2, subtitle: 'Body1' },
} satisfies Record<string, Look>;

type Props = { xClass: keyof typeof looks; MainProfile?: AvatarProps['avatarUser'] & { mainspecialty?: string } };

/** A person in short: picture, name and, of a doctor, the specialty. */
export function ProfileCard({ MainProfile, xClass }: Props) {
  if (!MainProfile) return null;
  const { picture, title, titleLines, subtitle } = looks[xClass];
  const { name, mainspecialty } = MainProfile;
  return (
    <View style={styles.row}>
      <Avatar avatarUser={MainProfile} size={picture} />
      <View style={styles.words}>
        <Text xClass={title} numberOfLines={titleLines}>
          {name}
        </Text>
        {!!mainspecialty && (
          <Text xClass={[subtitle, 'gray400']} numberOfLines={1}>
            {mainspecialty}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  words: { flex: 1 },
});
