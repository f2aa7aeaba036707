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
  /** A URL, or an image file of the app. */
  profile_url?: string | number | null;
  isOnline?: boolean;
};

type Props = {
  avatarUser?: Person;
  size?: number;
  avatarStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

const backgroundColors = ['#CED0D3', 'pink', 'red', 'brown', 'green', 'purple', 'green'];
const ONLINE_DOT_SIZE = 14;

/** The round picture of a person. Without a picture, shows the initials on a colour that depends on the name. */
export function ColorAvatar({ avatarUser, size = 40, avatarStyle, textStyle }: Props) {
  if (!avatarUser) return null;
  const { profile_url: picture, isOnline } = avatarUser;
  const nameParts = getNameParts(avatarUser);
  const backgroundColor = getBackgroundColor(nameParts);
  const pictureSource = typeof picture === 'number' ? picture : fixDoctorImageURL(picture);
  const initialsColor = backgroundColor === 'pink' ? 'rgbBlack' : 'white';
  // Places the centre of the dot on the edge of the circle, at an angle of 45°.
  const dotOffset = (size / 2) * (1 - Math.SQRT1_2) - ONLINE_DOT_SIZE / 2;
  return (
    <View
      aria-hidden
      style={[styles.circle, avatarStyle, { width: size, height: size, borderRadius: size, backgroundColor }]}
    >
      <Text xClass={['bold', initialsColor]} allowFontScaling={false} style={[{ fontSize: 0.35 * size }, textStyle]}>
        {getInitials(nameParts)}
      </Text>
      {pictureSource ? (
        <Image accessibilityLabel="" source={pictureSource} style={[StyleSheet.absoluteFill, { borderRadius: size }]} />
      ) : null}
      {isOnline ? <View style={[styles.onlineDot, { right: dotOffset, bottom: dotOffset }]} /> : null}
    </View>
  );
}

function getNameParts({ name, firstname, middlename, lastname }: Person): string[] {
  const fullName = [firstname, middlename, lastname].filter(Boolean).join(' ') || name;
  return fullName?.match(/[\p{L}-]+/gu) ?? [];
}

/** Adds up the character codes of the first and last name, so that the same person always gets the same colour. */
function getBackgroundColor([firstName = '', ...otherNames]: string[]) {
  const lastName = otherNames.at(-1) ?? '';
  const letters = (firstName + lastName).split('');
  const characterSum = letters.reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
  return backgroundColors[characterSum % backgroundColors.length];
}

function getInitials([firstName = '', secondName]: string[]): string {
  const secondLetter = secondName ? secondName.charAt(0).toUpperCase() : firstName.charAt(1);
  return firstName.charAt(0).toUpperCase() + secondLetter;
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center' },
  onlineDot: {
    position: 'absolute',
    width: ONLINE_DOT_SIZE,
    height: ONLINE_DOT_SIZE,
    borderRadius: ONLINE_DOT_SIZE,
    borderWidth: 2,
    borderColor: 'white',
    backgroundColor: Theme.Colors.brand.jungleGreen,
  },
});
