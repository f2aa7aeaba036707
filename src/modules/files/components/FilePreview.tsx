/*
 * Shows a pressable preview of one uploaded file: the picture itself for images, a still for
 * videos and an icon for other types. The upload id decides the type through its extension, while
 * the URI supplies the content. `useReloadOnError` decides whether the content or the reload
 * prompt is rendered, and the image and the video still report their failures to it.
 */
import FileText from '@tabler/icons/outline/file-text.svg';
import Reload from '@tabler/icons/outline/reload.svg';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { VideoStill } from '@/platform/video/VideoStill';

import { extensionExtractor, isImage, isVIDIMG } from '../extensions';

type Props = {
  uploadid?: string;
  uri?: string;
  label?: string;
  onPress: () => void;
};

export const FilePreview = (props: Props) => {
  // The key resets the error state when the preview is reused for another file.
  const fileKey = `${props.uploadid} ${props.uri}`;
  return <Preview key={fileKey} {...props} />;
};

function Preview({ uploadid, uri, label = 'File', onPress }: Props) {
  const { shouldRenderContent: shouldRenderFile, onLoad, onError } = useReloadOnError();
  const hasFile = Boolean(uploadid && uri);
  // After a failed load, the accessible name becomes for example "File: Reload".
  const accessibilityLabel = shouldRenderFile ? label : `${label}: Reload`;

  const renderContent = () => {
    if (!uri || !hasFile || !shouldRenderFile) {
      return (
        <>
          <Reload width={24} height={24} color={brand.gray600} />
          <Text xClass="Label1">Reload</Text>
        </>
      );
    }
    // The upload id "scan.JPG" results in "jpg" and so in an image, "a.pdf" in the icon.
    const extension = extensionExtractor(uploadid);
    if (isImage(extension)) {
      return (
        <Image
          accessibilityLabel=""
          source={{ uri }}
          cachePolicy="memory"
          onLoad={onLoad}
          onError={onError}
          style={styles.image}
        />
      );
    }
    // Images have already returned above, so only the video extensions reach the still.
    if (isVIDIMG(extension)) return <VideoStill uri={uri} contentFit="cover" onError={onError} />;
    return <FileText width={80} height={80} color={brand.gray400} strokeWidth={0.8} />;
  };

  return (
    <Touchable
      aria-label={hasFile ? accessibilityLabel : undefined}
      onPress={hasFile ? onPress : undefined}
      style={styles.container}
    >
      {renderContent()}
    </Touchable>
  );
}

/**
 * `styles` reads `brand` while the module loads, so this line must stay above it.
 */
const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: brand.gray10,
  },
  image: StyleSheet.absoluteFill,
});
