import Bottle from '@tabler/icons/outline/medicine-syrup.svg';
import { Image } from 'expo-image';
import MedIcon from 'fluentui-emoji/icons/flat/pill.svg';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';

const { gray100, gray200 } = Theme.Colors.brand;

type Props = {
  imageURI?: string | null;
  fallback?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

const defaultFallback = <Bottle width="100%" height="100%" color={gray200} strokeWidth={1} />;

export function ProductImage({ imageURI, fallback = defaultFallback, style }: Props) {
  const [failedURI, setFailedURI] = useState<string>();
  return (
    <View aria-hidden style={[styles.centred, style]}>
      {imageURI && imageURI !== failedURI ? (
        <Image
          accessibilityLabel=""
          source={{ uri: imageURI }}
          contentFit="contain"
          onError={() => setFailedURI(imageURI)}
          style={styles.image}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

export function ProductThumbnail({ imageURI, small }: Pick<Props, 'imageURI'> & { small?: boolean }) {
  const iconSize = small ? 27 : 42;
  return (
    <ProductImage
      imageURI={imageURI}
      fallback={<MedIcon width={iconSize} height={iconSize} />}
      style={[styles.frame, small && styles.small]}
    />
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  image: { width: '100%', height: '100%' },
  frame: { width: 60, height: 60, padding: 1, borderWidth: 1, borderRadius: 8, borderColor: gray100 },
  small: { width: 40, height: 40 },
});
