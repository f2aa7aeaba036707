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
import { getNameFromURI, urlResolver } from '@/modules/files/local/names';
import { VideoStill } from '@/platform/video/VideoStill';
import { Language } from '@/texts/Language';

import type { ChosenFile } from '../../routeNames';
import { useAttachFiles } from './useAttachFiles';

/** Shows the files that were picked on the phone before they become prescriptions. */
export function PharmacyFileSelectorPreviewScreen({ route }: ScreenProps<'Pharmacy/FileSelectorPreviewScreen'>) {
  const { data = {}, extension, filesArray, ...purpose } = route.params ?? {};
  const navigation = useNavigation();
  const files = filesArray?.length ? filesArray : [data];
  const [index, setIndex] = useState(0);
  const { uploadData, isBusy, isLoading } = useAttachFiles(files, purpose);
  const file = files[index] ?? data;
  const addTitle = files.length > 1 ? `Add ${files.length} files to basket` : 'Add to Basket';

  return (
    <PlainScreen
      title="Attach from Device"
      topBarType="default"
      disableScroll
      showLoading={isLoading}
      // An upload has no time limit, and may be left.
      loadingScreenType="inner"
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          primaryTitle={purpose.replace?.id ? 'Replace Prescription' : addTitle}
          primaryDisabled={isBusy}
          onPressPrimary={uploadData}
          secondaryTitle={Language.get('txt112')}
          secondaryDisabled={isBusy}
          onPressSecondary={navigation.goBack}
        />
      }
    >
      <Preview
        key={index}
        file={file}
        extension={extension || extensionExtractor(file.name || file.uri || file.path)}
      />
      {files.length > 1 && (
        <View style={styles.over}>
          <Arrow step={-1} disabled={index === 0} onPress={() => setIndex(index - 1)} />
          <Text aria-live="polite" xClass={['Body2', 'white']} style={styles.count}>
            {index + 1}/{files.length}
          </Text>
          <Arrow step={1} disabled={index === files.length - 1} onPress={() => setIndex(index + 1)} />
        </View>
      )}
    </PlainScreen>
  );
}

function Preview({ file, extension }: { file: ChosenFile; extension: string }) {
  const { uri = '' } = file;
  if (isImage(extension))
    return (
      <Image
        accessibilityLabel="Chosen picture"
        source={{ uri }}
        contentFit="contain"
        cachePolicy="memory"
        style={styles.picture}
      />
    );
  if (isVIDIMG(extension))
    return <VideoStill uri={uri.startsWith('/') ? urlResolver(uri) : uri} contentFit="contain" />;
  return (
    <CentredScreen>
      <LineIllustration drawing={FileText} size={140} />
      <Headings heading="File Selected" />
      <Text xClass={['Body1', 'textCenter']}>{getNameFromURI(uri, file)}</Text>
    </CentredScreen>
  );
}

function Arrow({ step, ...press }: { step: -1 | 1; disabled: boolean; onPress: () => void }) {
  const Chevron = step < 0 ? ChevronLeft : ChevronRight;
  return (
    <Touchable
      {...press}
      aria-label={step < 0 ? 'Previous file' : 'Next file'}
      style={[styles.arrow, press.disabled && styles.off]}
    >
      <Chevron aria-hidden width={24} height={24} color={white} />
    </Touchable>
  );
}

const { white, gray900 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  picture: { flex: 1 },
  over: {
    position: 'absolute',
    inset: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  arrow: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: gray900,
  },
  off: { opacity: 0.3 },
  count: {
    alignSelf: 'flex-end',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 15,
    backgroundColor: gray900,
  },
});
