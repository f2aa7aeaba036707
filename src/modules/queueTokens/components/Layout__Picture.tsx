/*
 * Renders an avatar, with a smaller second one over its lower right corner if a second person is
 * given. `toAvatarUser` prepares both people for the Avatar component.
 */
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/avatars/Avatar';

export type Person = AvatarProps['avatarUser'] & { avatar?: string | null };

type Props = { profile: Person; secondaryProfile?: Person; size: number };

/**
 * Lower limit for initials-sized text: a picture of 24 gets max(16, 12) = 16, one of 60 gets 30.
 */
const minTextSize = 16;
const secondaryPictureSize = 40;
const secondaryTextSize = 13;

/**
 * `||` also skips an empty `profile_url` in favour of `avatar`.
 */
export const toAvatarUser = ({ name, profile_url, avatar }: Person) => ({ name, profile_url: profile_url || avatar });

/** The picture of one person, or the overlapping pictures of two people. */
export const Layout__Picture = ({ profile, secondaryProfile, size }: Props) => (
  <View style={secondaryProfile && styles.pair}>
    <Avatar avatarUser={toAvatarUser(profile)} size={size} textSize={Math.max(minTextSize, size / 2)} />
    {secondaryProfile && (
      <Avatar
        avatarUser={toAvatarUser(secondaryProfile)}
        size={secondaryPictureSize}
        textSize={secondaryTextSize}
        avatarStyle={styles.secondaryPicture}
      />
    )}
  </View>
);

/**
 * The padding lets the second picture stick out 15 to the right.
 */
const styles = StyleSheet.create({
  pair: { paddingRight: 15 },
  secondaryPicture: {
    position: 'absolute',
    right: 0,
    bottom: -5,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.white,
  },
});
