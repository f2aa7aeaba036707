import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useRead } from '@/core/reading/useRead';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { store } from '@/core/store/store';
import { isWebURL } from '@/core/urls';
import { guessFileKind, UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { ZoomableImage } from '@/modules/viewers/components/ZoomableImage';
import { PdfView } from '@/platform/pdf/PdfView';

import { isPicture, useUploadRecord } from './files';

type Props = { uploadid?: string; token?: string; hasBottomSheet?: boolean };

/** The file of a prescription in the basket: a doctor's, or one from the phone. */
export function PrescriptionViewer({ uploadid, token: given, hasBottomSheet }: Props) {
  const record = useUploadRecord(uploadid);
  const { isBusy, refresh } = useRead(() => {
    const known = store.getState().Files.cache.all[uploadid ?? ''];
    const token = given || known?.token;
    return UIFetchByCloudFileType({ ...known, uploadid, token, cloudFileType: guessFileKind(token) });
  }, [uploadid, given]);
  const { shouldRender, hasFailed, reload, onLoad, onError } = useReloadOnError(refresh);

  function content() {
    if (!uploadid) return <Notice text="Failed to display document" />;
    const isPdf = uploadid.includes('.pdf');
    if (!isPdf && !isPicture(uploadid)) return null;
    const { url: uri = '' } = record ?? {};
    const isKnown = isWebURL(uri);
    const file = isPdf ? (
      <PdfView source={uri} minScale={0.4} {...{ onLoad, onError }} />
    ) : (
      <ZoomableImage uri={uri} {...{ onLoad, onError }} />
    );
    return (
      <>
        {isKnown && shouldRender && file}
        {(!isKnown || hasFailed) && (
          <Notice text="Can't show preview" onRetry={reload} isRetrying={isBusy && !hasFailed} />
        )}
      </>
    );
  }

  return <View style={[styles.area, hasBottomSheet && styles.aboveSheet]}>{content()}</View>;
}

const Notice = ({ text, onRetry, isRetrying }: { text: string; onRetry?: () => void; isRetrying?: boolean }) => (
  <View style={styles.notice}>
    <Text xClass="Body1">{text}</Text>
    {onRetry && <Button xClass="btn004Blue" title="Try again" isLoading={isRetrying} onPress={onRetry} />}
  </View>
);

const { gray100 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: gray100 },
  aboveSheet: { paddingBottom: 80 },
  // In front of a file that is tried again.
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: gray100,
  },
});
