import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { Text } from '../../text/StyledText';
import { Theme } from '../../theme/Theme';
import { fixDoctorImageURL } from './fixDoctorImageURL';

type Person = {
  name?: string;
  firstname?: string;
  middlename?: string;
  lastname?: string;
  /** An address, or a picture shipped with the app. */
  profile_url?: string | number | null;
  isOnline?: boolean;
};

type Props = {
  avatarUser?: Person;
  size?: number;
  avatarStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

const palette = ['#CED0D3', 'pink', 'red', 'brown', 'green', 'purple', 'green'];
const dot = 14;

/** A person's round picture, over the initials on a colour that follows from the name. */
export function ColorAvatar({ avatarUser, size = 40, avatarStyle, textStyle }: Props) {
  if (!avatarUser) return null;
  const parts = getFinalName(avatarUser);
  const backgroundColor = colorOf(parts);
  const picture = avatarUser.profile_url;
  const source = typeof picture === 'number' ? picture : fixDoctorImageURL(picture);
  // The dot's centre lies on the circle.
  const offset = (size / 2) * (1 - Math.SQRT1_2) - dot / 2;
  return (
    <View
      aria-hidden
      style={[styles.box, avatarStyle, { width: size, height: size, borderRadius: size, backgroundColor }]}
    >
      <Text
        xClass={['bold', backgroundColor === 'pink' ? 'rgbBlack' : 'white']}
        allowFontScaling={false}
        style={[{ fontSize: 0.35 * size }, textStyle]}
      >
        {initialsOf(parts)}
      </Text>
      {source ? (
        <Image accessibilityLabel="" source={source} style={[StyleSheet.absoluteFill, { borderRadius: size }]} />
      ) : null}
      {avatarUser.isOnline ? <View style={[styles.dot, { right: offset, bottom: offset }]} /> : null}
    </View>
  );
}

function getFinalName({ name, firstname, middlename, lastname }: Person): string[] {
  const whole = [firstname, middlename, lastname].filter(Boolean).join(' ') || name;
  return whole?.match(/[\p{L}-]+/gu) ?? [];
}

function colorOf([first = '', ...others]: string[]) {
  const key = first + (others.at(-1) ?? '');
  return palette[key.split('').reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % palette.length];
}

const initialsOf = ([first = '', second]: string[]) =>
  first.charAt(0).toUpperCase() + (second ? second.charAt(0).toUpperCase() : first.charAt(1));

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  dot: {
    position: 'absolute',
    width: dot,
    height: dot,
    borderRadius: dot,
    borderWidth: 2,
    borderColor: 'white',
    backgroundColor: Theme.Colors.brand.jungleGreen,
  },
});
