/*
 * Previews files chosen on the device before they go into the basket or replace a prescription.
 * The route supplies an array of files or a single one, and both cases become the array `files`,
 * through which `index` moves. `useAttachFiles` gets the whole array, so the main button isn't
 * limited to the visible file. `Preview` shows a picture, a video still or just the file name,
 * depending on the extension.
 */
import { useNavigation } from '@react-navigation/native';
import ChevronLeft from '@tabler/icons/outline/chevron-left.svg';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import FileText from '@tabler/icons/outline/file-text.svg';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Touchable } from '@/components/buttons/Touchable';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { extensionExtractor, isImage, isVIDIMG } from '@/modules/files/extensions';
import { getNameFromURI } from '@/modules/files/local/names';
import { VideoStill } from '@/platform/video/VideoStill';
import { Language } from '@/texts/Language';

import type { ChosenFile } from '../../routeNames';
import { useAttachFiles } from './useAttachFiles';

export function PharmacyFileSelectorPreviewScreen({ route }: ScreenProps<'Pharmacy/FileSelectorPreviewScreen'>) {
  // The defaults let the screen render without parameters. The parameters not named here go on to
  // `useAttachFiles`.
  const { data: singleFile = {}, extension, filesArray, ...attachParams } = route.params ?? {};
  const navigation = useNavigation();
  // An empty array also falls back to the single file, so `files` has at least one entry.
  const files = filesArray?.length ? filesArray : [singleFile];
  // Stays between 0 and `files.length - 1`, because the arrow buttons are disabled at both ends.
  // With 3 files, the counter runs from 1/3 to 3/3.
  const [index, setIndex] = useState(0);
  const { attachFiles, isBusy, showLoading } = useAttachFiles(files, attachParams);
  const file = files[index] ?? singleFile;
  // An extension from the route takes precedence for whichever file is visible. Otherwise it comes
  // from the name, the URI or the path, in this order, and `||` also skips empty strings.
  const fileExtension = extension || extensionExtractor(file.name || file.uri || file.path);
  const addTitle = files.length > 1 ? `Add ${files.length} files to basket` : 'Add to Basket';
  // For a replacement, the button title doesn't mention the number of files.
  const isReplacement = !!attachParams.replace?.id;

  // The `key` of `Preview` changes with the index, so each file gets a new component and no state
  // of the previous picture or video carries over.
  return (
    <PlainScreen
      title="Attach from Device"
      topBarType="default"
      disableScroll
      showLoading={showLoading}
      // Don't cover the back button, because an upload has no time limit.
      loadingScreenType="inner"
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          primaryTitle={isReplacement ? 'Replace Prescription' : addTitle}
          primaryDisabled={isBusy}
          onPressPrimary={attachFiles}
          secondaryTitle={Language.get('txt112')}
          secondaryDisabled={isBusy}
          onPressSecondary={navigation.goBack}
        />
      }
    >
      <Preview key={index} file={file} extension={fileExtension} />
      {files.length > 1 && (
        <View style={styles.fileNavigation}>
          <ArrowButton direction="previous" disabled={index === 0} onPress={() => setIndex(index - 1)} />
          <Text aria-live="polite" xClass={['Body2', 'white']} style={styles.count}>
            {index + 1}/{files.length}
          </Text>
          <ArrowButton direction="next" disabled={index === files.length - 1} onPress={() => setIndex(index + 1)} />
        </View>
      )}
    </PlainScreen>
  );
}

function Preview({ file, extension }: { file: ChosenFile; extension: string }) {
  const { uri = '' } = file;
  if (isImage(extension)) {
    return (
      <Image
        accessibilityLabel="Chosen picture"
        source={{ uri }}
        contentFit="contain"
        cachePolicy="memory"
        style={styles.image}
      />
    );
  }
  if (isVIDIMG(extension)) return <VideoStill uri={uri} contentFit="contain" />;
  // Files that are neither pictures nor videos have no visual preview, so the name tells the
  // patient which file was chosen.
  return (
    <CentredScreen>
      <LineIllustration drawing={FileText} size={140} />
      <Headings heading="File Selected" />
      <Text xClass={['Body1', 'textCenter']}>{getNameFromURI(uri, file)}</Text>
    </CentredScreen>
  );
}

type ArrowButtonProps = { direction: 'previous' | 'next'; disabled: boolean; onPress: () => void };

/**
 * The icon is hidden from screen readers, so the label is what tells the two buttons apart.
 */
function ArrowButton({ direction, disabled, onPress }: ArrowButtonProps) {
  const ChevronIcon = direction === 'previous' ? ChevronLeft : ChevronRight;
  return (
    <Touchable
      disabled={disabled}
      onPress={onPress}
      aria-label={direction === 'previous' ? 'Previous file' : 'Next file'}
      style={[styles.arrowButton, disabled && styles.disabled]}
    >
      <ChevronIcon aria-hidden width={24} height={24} color={white} />
    </Touchable>
  );
}

const { white, gray900 } = Theme.Colors.brand;

/**
 * The navigation bar lies over the preview with a margin of 15 on each side. `box-none` makes only
 * its children catch presses, so the area between the arrows doesn't block the preview. The arrows
 * are centred vertically, while `flex-end` moves the counter to the bottom. A radius of 22, half
 * of 44, makes the arrow buttons round.
 */
const styles = StyleSheet.create({
  image: { flex: 1 },
  fileNavigation: {
    position: 'absolute',
    inset: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  arrowButton: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: gray900,
  },
  disabled: { opacity: 0.3 },
  count: {
    alignSelf: 'flex-end',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 15,
    backgroundColor: gray900,
  },
});
