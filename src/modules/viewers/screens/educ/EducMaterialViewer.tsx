/*
 * Opens an educational material in two stages. If there is an `uploadid`, the screen first waits
 * for the stored material and offers a reload if that fails. Then `Material` receives the stored
 * fields merged with the route params, and `useMaterial` tracks the current file and supplies a
 * loader. The state of that loader drives the share button, the loading indicators and the
 * content.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { FileContent, viewerBackground } from '../../content/FileContent';
import { LoadFailure } from '../../content/notices';
import { removeHTML } from '../../content/sources';
import type { ViewerParams } from '../../types';
import { useMaterial, useStoredMaterial } from './useMaterial';

const styles = StyleSheet.create({
  body: { flex: 1, backgroundColor: viewerBackground },
  buttonBar: { backgroundColor: viewerBackground },
  fileDetailsPanel: {
    alignSelf: 'stretch',
    gap: 5,
    padding: 15,
    borderRadius: 10,
    backgroundColor: Theme.Colors.brand.scrim,
  },
});

/**
 * Without `as const`, the strings would widen to `string` and no longer count as specific options
 * when spread into the props.
 */
const commonScreenProps = { disableScroll: true, topBarType: 'default', loadingScreenType: 'inner' } as const;

/** Shows an educational material: either a list of files, or a text that the doctor has written. */
export function EducMaterialViewer({ route: { params } }: ScreenProps<'Flow__Viewers/EducMaterial'>) {
  // The last three values take precedence over the stored ones. The fallback uses `??`, so it
  // applies to null and undefined, but not to an empty string.
  const { uploadid, token: recordToken, materialid: materialId, pxmaterialtype: materialType } = params;
  const { storedMaterial, hasFailed, refresh } = useStoredMaterial(uploadid);
  if (uploadid && !storedMaterial) {
    const isLoading = !hasFailed;
    // Until the screen is `ready`, it shows a spinner.
    return (
      <PlainScreen {...commonScreenProps} ready={!isLoading} mainContainerStyle={hasFailed && styles.body}>
        {hasFailed && <LoadFailure onReload={refresh} backgroundColor={viewerBackground} />}
      </PlainScreen>
    );
  }
  // Without an `uploadid`, `Material` shows an error message.
  return (
    <Material
      key={uploadid}
      {...storedMaterial}
      uploadid={uploadid}
      token={recordToken ?? storedMaterial?.token}
      materialid={materialId ?? storedMaterial?.materialid}
      pxmaterialtype={materialType ?? storedMaterial?.pxmaterialtype}
    />
  );
}

/**
 * The caller sets `uploadid` as the `key`, so another material gets a new instance. Its file index
 * and remembered file URLs then start afresh.
 */
function Material(material: ViewerParams) {
  const navigation = useNavigation();
  const { loader, currentFile, fileIndex, fileCount, showPreviousFile, showNextFile } = useMaterial(material);
  const hasSeveralFiles = fileCount > 1;
  // The index starts at 0, so the first of three files reads `1/3 Attached Files`. A single file
  // or a web page keeps the material's own title.
  const headerTitle = hasSeveralFiles ? `${fileIndex + 1}/${fileCount} Attached Files` : (material.title ?? '');

  // The modal reads `sources` to copy or open the current URL. With `skipRemoteURL`, it fetches by
  // `cloudFileType` and `uploadid` instead, and `url` is the fallback.
  const openShareMenu = () =>
    navigation.navigate('Modal__FileDownloader', {
      cloudFileType: 'educ',
      uploadid: loader.uploadid,
      url: loader.source?.uri,
      sources: removeHTML(loader.sources),
      sourceType: loader.sourceType,
      // An educational material without files is a web page. Other apps can't open this page, because it needs the
      // patient's credential.
      skipRemoteURL: !currentFile,
    });

  // With three files, Previous is disabled at index 0 and Next at index 2. With fewer than two
  // files, this is `false` and there are no buttons.
  const fileButtons = hasSeveralFiles && (
    <BottomButton
      primaryTitle="Next"
      primaryDisabled={fileIndex === fileCount - 1}
      onPressPrimary={showNextFile}
      secondaryTitle="Previous"
      secondaryDisabled={fileIndex === 0}
      onPressSecondary={showPreviousFile}
    />
  );
  const fileDetailsPanel = (
    <View style={styles.fileDetailsPanel}>
      <Detail label="File Name: " value={currentFile?.key} />
      <Detail label="MIME Type: " value={currentFile?.mime} />
    </View>
  );
  // The two loading states don't overlap: `showLoading` can be true only once the loader is ready,
  // when the screen's initial spinner has ended.
  return (
    <PlainScreen
      {...commonScreenProps}
      ready={loader.ready}
      title={headerTitle}
      {...(loader.canShare && { tailType: 'share', tailOnPress: openShareMenu })}
      showLoading={loader.ready && loader.isLoading}
      mainContainerStyle={loader.ready ? styles.body : undefined}
      lastComponent={fileButtons}
      lastComponentWrapperStyle={loader.ready && styles.buttonBar}
    >
      <FileContent loader={loader} title={material.title || 'Tessaline'} fileDetailsPanel={fileDetailsPanel} />
    </PlainScreen>
  );
}

const Detail = ({ label, value }: { label: string; value?: string }) => (
  <Text xClass={['Body3', 'white']}>
    <Text xClass={['Body3', 'white', 'bold']}>{label}</Text>
    {value}
  </Text>
);
