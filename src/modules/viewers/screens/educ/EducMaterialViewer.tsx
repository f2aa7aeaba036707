import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { backdrop, FileContent } from '../../shownFile/FileContent';
import { LoadFailure } from '../../shownFile/notices';
import { addressesOf } from '../../shownFile/useShownFile';
import type { ViewerParams } from '../../types';
import { useMaterial, useMaterialRecord } from './useMaterial';

const styles = StyleSheet.create({
  body: { flex: 1, backgroundColor: backdrop },
  bar: { backgroundColor: backdrop },
  facts: { alignSelf: 'stretch', gap: 5, padding: 15, borderRadius: 10, backgroundColor: Theme.Colors.brand.scrim },
});

const frame = { disableScroll: true, topBarType: 'default', loadingScreenType: 'inner' } as const;

/** An educational material: a set of files, or a text of the doctor's own. */
export function EducMaterialViewer({ route: { params } }: ScreenProps<'Flow__Viewers/EducMaterial'>) {
  const { uploadid, token, materialid, pxmaterialtype } = params;
  const { record, hasFailed, refresh } = useMaterialRecord(uploadid);
  if (uploadid && !record) {
    return (
      <PlainScreen {...frame} ready={hasFailed} mainContainerStyle={hasFailed && styles.body}>
        <LoadFailure onReload={refresh} backgroundColor={backdrop} />
      </PlainScreen>
    );
  }
  return (
    <Material
      key={uploadid}
      {...record}
      uploadid={uploadid}
      token={token ?? record?.token}
      materialid={materialid ?? record?.materialid}
      pxmaterialtype={pxmaterialtype ?? record?.pxmaterialtype}
    />
  );
}

function Material(material: ViewerParams) {
  const navigation = useNavigation();
  const { file, entry, currentFile, count, turn } = useMaterial(material);
  const title = count > 1 ? `${currentFile + 1}/${count} Attached Files` : (material.title ?? '');
  const share = () =>
    navigation.navigate('Modal__FileDownloader', {
      cloudFileType: 'educ',
      uploadid: file.uploadid,
      url: file.source?.uri,
      sources: addressesOf(file.sources),
      sourceType: file.sourceType,
      skipRemoteURL: !entry,
    });
  const pager = count > 1 && (
    <BottomButton
      primaryTitle="Next"
      primaryDisabled={currentFile === count - 1}
      onPressPrimary={() => turn(1)}
      secondaryTitle="Previous"
      secondaryDisabled={currentFile === 0}
      onPressSecondary={() => turn(-1)}
    />
  );
  const facts = (
    <View style={styles.facts}>
      <Fact label="File Name: " value={entry?.key} />
      <Fact label="MIME Type: " value={entry?.mime} />
    </View>
  );
  return (
    <PlainScreen
      {...frame}
      ready={file.ready}
      title={title}
      {...(file.canShare && { tailType: 'share', tailOnPress: share })}
      showLoading={file.ready && file.isLoading}
      mainContainerStyle={file.ready ? styles.body : undefined}
      lastComponent={pager}
      lastComponentWrapperStyle={file.ready && styles.bar}
    >
      <FileContent file={file} title={material.title || 'Tessaline'} facts={facts} />
    </PlainScreen>
  );
}

const Fact = ({ label, value }: { label: string; value?: string }) => (
  <Text xClass={['Body3', 'white']}>
    <Text xClass={['Body3', 'white', 'bold']}>{label}</Text>
    {value}
  </Text>
);
