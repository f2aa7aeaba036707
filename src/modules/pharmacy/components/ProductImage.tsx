import Bottle from '@tabler/icons/outline/medicine-syrup.svg';
import { Image } from 'expo-image';
import MedIcon from 'fluentui-emoji/icons/flat/pill.svg';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';

const { gray100, gray200 } = Theme.Colors.brand;

type Props = {
  imageURI?: string | null;
  /** Drawn without a picture, or when it fails to load. */
  fallback?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

const placeholder = <Bottle width="100%" height="100%" color={gray200} strokeWidth={1} />;

export function ProductImage({ imageURI, fallback = placeholder, style }: Props) {
  const [failed, setFailed] = useState<string>();
  return (
    <View aria-hidden style={[styles.centred, style]}>
      {imageURI && imageURI !== failed ? (
        <Image
          accessibilityLabel=""
          source={{ uri: imageURI }}
          contentFit="contain"
          onError={() => setFailed(imageURI)}
          style={styles.picture}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

/** A product's picture in a frame, with the picture of any medicine where it has none. */
export function ProductThumbnail({ imageURI, small }: Pick<Props, 'imageURI'> & { small?: boolean }) {
  const side = small ? 27 : 42;
  return (
    <ProductImage
      imageURI={imageURI}
      fallback={<MedIcon width={side} height={side} />}
      style={[styles.frame, small && styles.small]}
    />
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
  frame: { width: 60, height: 60, padding: 1, borderWidth: 1, borderRadius: 8, borderColor: gray100 },
  small: { width: 40, height: 40 },
});
