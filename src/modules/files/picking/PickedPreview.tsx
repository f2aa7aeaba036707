/*
 * Shows a picked file on a black background, above one button that attaches it and another whose
 * title and action the caller chooses. The kind of preview follows from the extension in the
 * file's name, not from its content. Nothing is uploaded or stored here, as both buttons only call
 * back.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { BottomButton, baseStyle } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { VideoStill } from '@/platform/video/VideoStill';
import { Language } from '@/texts/Language';

import { extensionExtractor, isImage, isVIDIMG } from '../extensions';

type Props = {
  uri?: string;
  name?: string;
  secondaryTitle: string;
  onPressSecondary: () => void;
  onAttach: () => void;
};

/**
 * The rest props go to `BottomButton` unchanged, so a prop added to `Props` ends up there too
 * unless it is destructured here.
 */
export function PickedPreview({ uri = '', name, onAttach, ...secondaryButtonProps }: Props) {
  return (
    <View style={styles.container}>
      <View style={styles.preview}>
        <FileContent uri={uri} name={name} />
      </View>
      <View style={baseStyle}>
        <SnackbarConsumer position="top" />
        <BottomButton {...secondaryButtonProps} primaryTitle={Language.get('txt113')} onPressPrimary={onAttach} />
      </View>
    </View>
  );
}

/**
 * Tries a picture first, then a video, and otherwise shows the name as text, as with `scan.pdf`. A
 * file that isn't an image therefore needs a name, or it is treated as a picture.
 */
function FileContent({ uri, name }: { uri: string; name?: string }) {
  const extension = extensionExtractor(name);
  // The camera roll picker passes no name, because it only returns images.
  const isPicture = !name || isImage(extension);
  if (isPicture) {
    return (
      <Image
        accessibilityLabel="Chosen picture"
        source={{ uri }}
        contentFit="contain"
        cachePolicy="memory"
        style={StyleSheet.absoluteFill}
      />
    );
  }
  if (isVIDIMG(extension)) return <VideoStill uri={uri} contentFit="contain" />;
  return (
    <View style={styles.texts}>
      <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
        File Selected
      </Text>
      <Text xClass={['Body1', 'white', 'textCenter']}>{name}</Text>
    </View>
  );
}

/**
 * The picture is positioned absolutely and adds no height, so `preview` needs `flex: 1` to fill
 * the space that the buttons leave.
 */
const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'black' },
  preview: { flex: 1, justifyContent: 'center' },
  texts: { gap: 10, padding: 20 },
});
