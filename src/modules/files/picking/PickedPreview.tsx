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
  /** Tells what kind of file it is. Without one it is a picture. */
  name?: string;
  secondaryTitle: string;
  onPressSecondary: () => void;
  onAttach: () => void;
};

/** A file as large as the screen allows, to be attached or not. */
export function PickedPreview({ uri = '', name, onAttach, ...secondary }: Props) {
  const extension = extensionExtractor(name);
  return (
    <View style={styles.dark}>
      <View style={styles.area}>
        {!name || isImage(extension) ? (
          <Image
            accessibilityLabel="Chosen picture"
            source={{ uri }}
            contentFit="contain"
            cachePolicy="memory"
            style={StyleSheet.absoluteFill}
          />
        ) : isVIDIMG(extension) ? (
          <VideoStill uri={uri} contentFit="contain" />
        ) : (
          <View style={styles.words}>
            <Text role="heading" xClass={['Title1', 'white', 'textCenter']}>
              File Selected
            </Text>
            <Text xClass={['Body1', 'white', 'textCenter']}>{name}</Text>
          </View>
        )}
      </View>
      <View style={baseStyle}>
        <SnackbarConsumer position="top" />
        <BottomButton {...secondary} primaryTitle={Language.get('txt113')} onPressPrimary={onAttach} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dark: { flex: 1, backgroundColor: 'black' },
  area: { flex: 1, justifyContent: 'center' },
  words: { gap: 10, padding: 20 },
});
