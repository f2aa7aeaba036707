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
  /** Its extension tells what kind of file it is. */
  uploadid?: string;
  uri?: string;
  /** What a screen reader calls it. */
  label?: string;
  onPress: () => void;
};

/** A glimpse of a stored file, which fills its box. */
export const FilePreview = (props: Props) => <Preview key={`${props.uploadid} ${props.uri}`} {...props} />;

function Preview({ uploadid, uri, label = 'File', onPress }: Props) {
  const { shouldRender, onLoad, onError } = useReloadOnError();
  const extension = extensionExtractor(uploadid);
  const isKnown = Boolean(uploadid && uri);
  const press = isKnown ? onPress : undefined;

  return (
    <Touchable aria-label={press && (shouldRender ? label : `${label}: Reload`)} onPress={press} style={styles.box}>
      {!uri || !isKnown || !shouldRender ? (
        <>
          <Reload width={24} height={24} color={brand.gray600} />
          <Text xClass="Label1">Reload</Text>
        </>
      ) : isImage(extension) ? (
        <Image
          accessibilityLabel=""
          source={{ uri }}
          cachePolicy="memory"
          {...{ onLoad, onError }}
          style={styles.picture}
        />
      ) : isVIDIMG(extension) ? (
        <VideoStill uri={uri} contentFit="cover" onError={onError} />
      ) : (
        <FileText width={80} height={80} color={brand.gray400} strokeWidth={0.8} />
      )}
    </Touchable>
  );
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: brand.gray10 },
  picture: StyleSheet.absoluteFill,
});
