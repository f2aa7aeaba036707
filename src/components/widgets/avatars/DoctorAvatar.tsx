import { Image, type ImageProps } from 'expo-image';
import { useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import Logo from '@/assets/logo.svg';

import { type AvatarSize, AvatarSizes, LogoSize, type SizeContext } from './avatarSizes';
import { DefaultDoctorImage } from './DefaultDoctorImage';
import { fixDoctorImageURL } from './fixDoctorImageURL';

export type DoctorAvatarProps = {
  sizeContext?: SizeContext;
  size?: AvatarSize;
  /** A width or height in it takes the place of the size's side. */
  style?: StyleProp<ViewStyle>;
  /** An address, a path on the file server, or a picture shipped with the app. */
  avatar_url?: ImageProps['source'];
  /** "0" male, "1" female. */
  gender?: string | number | null;
  noBorder?: boolean;
};

/** The round picture of a doctor, or what stands in for it. */
export function DoctorAvatar(props: DoctorAvatarProps) {
  const { sizeContext = 'normal', size = 'smallest', style, avatar_url, gender, noBorder } = props;
  const [failed, setFailed] = useState<DoctorAvatarProps['avatar_url']>();
  const source = useMemo(
    () => (typeof avatar_url === 'string' ? { uri: fixDoctorImageURL(avatar_url) ?? undefined } : avatar_url),
    [avatar_url],
  );

  const own = StyleSheet.flatten(style) ?? {};
  const side = AvatarSizes[sizeContext][size];
  const box = { width: own.width ?? side, height: own.height ?? side };
  const logo = LogoSize[sizeContext][size];
  const hasPicture = avatar_url && avatar_url !== failed;
  const hasGender = gender != null && gender !== '';

  return (
    <View style={[styles.frame, noBorder && styles.noBorder, own, box, { borderRadius: Number(box.width) }]}>
      {hasPicture ? (
        <Image
          accessibilityLabel=""
          source={source}
          // In a list the same row comes to show another doctor.
          recyclingKey={String(avatar_url)}
          contentFit="cover"
          style={box}
          onError={() => setFailed(avatar_url)}
        />
      ) : hasGender ? (
        <DefaultDoctorImage gender={gender} style={box} />
      ) : (
        <Logo width={logo} height={logo} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.1)',
    backgroundColor: 'white',
  },
  noBorder: { borderWidth: 0 },
});
