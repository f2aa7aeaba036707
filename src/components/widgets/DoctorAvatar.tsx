import { type ImageSourcePropType, type StyleProp, View, type ViewStyle } from 'react-native';

export type AvatarSize = 'smallest' | 'smaller' | 'small' | 'normal' | 'large' | 'larger' | 'largest';

export type DoctorAvatarProps = {
  sizeContext?: 'normal' | 'emphasized';
  size?: AvatarSize;
  /** A width or height in it takes the place of the size's side. */
  style?: StyleProp<ViewStyle>;
  /** An address, a path on the file server, or a picture shipped with the app. */
  avatar_url?: string | null | ImageSourcePropType;
  /** "0" male, "1" female. */
  gender?: string | null;
  noBorder?: boolean;
};

export function DoctorAvatar({ style }: DoctorAvatarProps) {
  return <View style={style} />;
}
