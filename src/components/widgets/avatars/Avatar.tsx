import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';
import { Theme } from '../../theme/Theme';
import { fixDoctorImageURL } from './fixDoctorImageURL';

export type AvatarProps = {
  avatarUser?: { name?: string; profile_url?: string | null };
  size?: number;
  /** Of the letters. */
  textSize?: number;
  avatarStyle?: StyleProp<ViewStyle>;
};

/**
 * A person's round picture, or the first letters of the name where there is none. It can be within a view that is saved
 * by `captureView`.
 */
export function Avatar({ avatarUser = {}, size = 40, textSize = 0.35 * size, avatarStyle }: AvatarProps) {
  const uri = fixDoctorImageURL(avatarUser.profile_url);
  return (
    <View aria-hidden style={[styles.circle, avatarStyle, { width: size, height: size }]}>
      <Text xClass={['bold', 'white']} allowFontScaling={false} style={{ fontSize: textSize }}>
        {initialsOf(avatarUser.name)}
      </Text>
      {uri && <Image source={{ uri }} resizeMode="cover" style={StyleSheet.absoluteFill} />}
    </View>
  );
}

function initialsOf(name = ''): string {
  const [first = '', second] = name.replace(/^Dra?\.\s+/i, '').match(/[\p{L}-]+/gu) ?? [];
  return second
    ? (first.charAt(0) + second.charAt(0)).toUpperCase()
    : first.charAt(0).toUpperCase() + first.slice(1, 2);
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
