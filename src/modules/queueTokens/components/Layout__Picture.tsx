import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/avatars/Avatar';

export type Person = AvatarProps['avatarUser'] & { avatar?: string | null };

type Props = { profile: Person; secondaryProfile?: Person; size: number };

export const withPicture = ({ name, profile_url, avatar }: Person) => ({ name, profile_url: profile_url || avatar });

/** A person's picture, and before its lower right corner that of a second person. */
export const Layout__Picture = ({ profile, secondaryProfile, size }: Props) => (
  <View style={secondaryProfile && styles.pair}>
    <Avatar avatarUser={withPicture(profile)} size={size} textSize={Math.max(16, size / 2)} />
    {secondaryProfile && (
      <Avatar avatarUser={withPicture(secondaryProfile)} size={40} textSize={13} avatarStyle={styles.second} />
    )}
  </View>
);

const styles = StyleSheet.create({
  pair: { paddingRight: 15 },
  second: { position: 'absolute', right: 0, bottom: -5, borderWidth: 1, borderColor: Theme.Colors.brand.white },
});
