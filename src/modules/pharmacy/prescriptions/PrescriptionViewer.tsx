import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { isWebPage } from '@/core/addresses';
import { useAppSelector } from '@/core/store/useAppSelector';
import { UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { ZoomableImage } from '@/modules/viewers/components/ZoomableImage';
import { PdfView } from '@/platform/pdf/PdfView';

import { isPicture, useUploadRecord } from './files';

type Props = { uploadid?: string; token?: string; hasBottomSheet?: boolean };

/** The file of a prescription in the basket: a doctor's, or one from the phone. */
export function PrescriptionViewer({ uploadid, token: given, hasBottomSheet }: Props) {
  const record = useUploadRecord(uploadid);
  const token = given || record?.token;
  const tokenObject = useAppSelector((state) => state.Account.details?.validTokenObjectsByToken?.[token ?? '']);
  const [failed, setFailed] = useState<string>();

  const refresh = useEffectEvent(() => {
    const cloudFileType = uploadid && !token ? CloudFilesTypes.prescription : CloudFilesTypes.session;
    void UIFetchByCloudFileType({ ...record, uploadid, tokenObject, cloudFileType });
  });
  useEffect(() => refresh(), []);

  function content() {
    if (!uploadid) return <Notice text="Failed to display document" />;
    const isPdf = uploadid.includes('.pdf');
    if (!isPdf && !isPicture(uploadid)) return null;
    const uri = record?.url;
    if (!uri || !isWebPage(uri) || uri === failed) return <Notice text="Can't show preview" />;
    const onError = () => setFailed(uri);
    return isPdf ? (
      <PdfView source={uri} minScale={0.4} onError={onError} />
    ) : (
      <ZoomableImage uri={uri} onError={onError} />
    );
  }

  return <View style={[styles.area, hasBottomSheet && styles.aboveSheet]}>{content()}</View>;
}

const Notice = ({ text }: { text: string }) => (
  <View style={styles.notice}>
    <Text xClass="Body1">{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: Theme.Colors.brand.gray100 },
  aboveSheet: { paddingBottom: 80 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
