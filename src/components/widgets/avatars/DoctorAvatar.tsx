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
  /** `width` and `height` override `size`. */
  style?: StyleProp<ViewStyle>;
  /** A URL, a path on the file server, or an image file of the app. */
  avatar_url?: ImageProps['source'];
  /** "0" is male, "1" is female. */
  gender?: string | number | null;
  noBorder?: boolean;
};

export function DoctorAvatar(props: DoctorAvatarProps) {
  const { sizeContext = 'normal', size = 'smallest', style, avatar_url, gender, noBorder } = props;
  const [failedPicture, setFailedPicture] = useState<DoctorAvatarProps['avatar_url']>();
  const pictureSource = useMemo(() => {
    if (typeof avatar_url !== 'string') return avatar_url;
    return { uri: fixDoctorImageURL(avatar_url) ?? undefined };
  }, [avatar_url]);

  const customStyle = StyleSheet.flatten(style) ?? {};
  const defaultLength = AvatarSizes[sizeContext][size];
  const pictureSize = { width: customStyle.width ?? defaultLength, height: customStyle.height ?? defaultLength };
  const circleStyle = { ...pictureSize, borderRadius: Number(pictureSize.width) };

  const renderPicture = () => {
    const hasPicture = avatar_url && avatar_url !== failedPicture;
    if (hasPicture) {
      return (
        <Image
          accessibilityLabel=""
          source={pictureSource}
          // Lists reuse this view for another doctor. With another key, the previous doctor's picture disappears.
          recyclingKey={String(avatar_url)}
          contentFit="cover"
          style={pictureSize}
          onError={() => setFailedPicture(avatar_url)}
        />
      );
    }
    const hasGender = gender != null && gender !== '';
    if (hasGender) return <DefaultDoctorImage gender={gender} style={pictureSize} />;
    const logoLength = LogoSize[sizeContext][size];
    return <Logo width={logoLength} height={logoLength} />;
  };

  return <View style={[styles.frame, noBorder && styles.noBorder, customStyle, circleStyle]}>{renderPicture()}</View>;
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
