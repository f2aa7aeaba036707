import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';
import { Theme } from '../../theme/Theme';
import { fixDoctorImageURL } from './fixDoctorImageURL';

export type AvatarProps = {
  avatarUser?: { name?: string; profile_url?: string | null };
  size?: number;
  /** Font size of the initials. */
  textSize?: number;
  avatarStyle?: StyleProp<ViewStyle>;
};

/**
 * The round picture of a person, or the initials if there is no picture. This component doesn't use `expo-image`,
 * because the screenshots of `captureView` don't contain the pictures of that package.
 */
export function Avatar({ avatarUser = {}, size = 40, textSize = 0.35 * size, avatarStyle }: AvatarProps) {
  const pictureURL = fixDoctorImageURL(avatarUser.profile_url);
  return (
    <View aria-hidden style={[styles.circle, avatarStyle, { width: size, height: size }]}>
      <Text xClass={['bold', 'white']} allowFontScaling={false} style={{ fontSize: textSize }}>
        {getInitials(avatarUser.name)}
      </Text>
      {pictureURL && <Image source={{ uri: pictureURL }} resizeMode="cover" style={StyleSheet.absoluteFill} />}
    </View>
  );
}

/** "Dr. Ana Reyes" becomes "AR", "Ana" becomes "An". */
function getInitials(name = ''): string {
  const nameWithoutTitle = name.replace(/^Dra?\.\s+/i, '');
  const [firstWord = '', secondWord] = nameWithoutTitle.match(/[\p{L}-]+/gu) ?? [];
  const firstLetter = firstWord.charAt(0).toUpperCase();
  return firstLetter + (secondWord ? secondWord.charAt(0).toUpperCase() : firstWord.charAt(1));
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 1000,
    backgroundColor: Theme.Colors.brand.gray200,
  },
});
