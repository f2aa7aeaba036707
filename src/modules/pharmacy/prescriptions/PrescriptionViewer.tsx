import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useQuery } from '@/core/reading/useQuery';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { store } from '@/core/store/store';
import { isWebURL } from '@/core/urls';
import { guessCloudFileType, UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { ZoomableImage } from '@/modules/viewers/components/ZoomableImage';
import { PdfView } from '@/platform/pdf/PdfView';

import { hasImageExtension, useStoredFile } from './files';

type Props = {
  uploadid?: string;
  /** Identifies the patient record to which the file belongs. */
  token?: string;
  hasBottomSheet?: boolean;
};

export function PrescriptionViewer({ uploadid, token, hasBottomSheet }: Props) {
  return (
    <View style={[styles.area, hasBottomSheet && styles.aboveSheet]}>
      <PrescriptionFile uploadid={uploadid} token={token} />
    </View>
  );
}

function PrescriptionFile({ uploadid, token: recordToken }: Pick<Props, 'uploadid' | 'token'>) {
  const storedURL = useStoredFile(uploadid)?.url;
  // The query saves the URL in the store, where `useStoredFile` finds it.
  const { isBusy: isFetchingURL, refresh } = useQuery(() => {
    const storedFile = store.getState().Files.cache.all[uploadid ?? ''];
    const fileToken = recordToken || storedFile?.token;
    const cloudFileType = guessCloudFileType(fileToken);
    return UIFetchByCloudFileType({ ...storedFile, uploadid, token: fileToken, cloudFileType });
  }, [uploadid, recordToken]);
  const { shouldRenderContent: shouldRenderFile, hasFailed, reload, onLoad, onError } = useReloadOnError(refresh);

  if (!uploadid) return <Notice text="Failed to display document" />;
  const isPdf = uploadid.includes('.pdf');
  const canBeShown = isPdf || hasImageExtension(uploadid);
  if (!canBeShown) return null;

  const url = storedURL ?? '';
  const hasURL = isWebURL(url);
  const fileView = isPdf ? (
    <PdfView source={url} minScale={0.4} onLoad={onLoad} onError={onError} />
  ) : (
    <ZoomableImage uri={url} onLoad={onLoad} onError={onError} />
  );
  return (
    <>
      {hasURL && shouldRenderFile && fileView}
      {(!hasURL || hasFailed) && (
        <Notice text="Can't show preview" onRetry={reload} isRetrying={isFetchingURL && !hasFailed} />
      )}
    </>
  );
}

type NoticeProps = { text: string; onRetry?: () => void; isRetrying?: boolean };

const Notice = ({ text, onRetry, isRetrying }: NoticeProps) => (
  <View style={styles.notice}>
    <Text xClass="Body1">{text}</Text>
    {onRetry && <Button xClass="btn004Blue" title="Try again" isLoading={isRetrying} onPress={onRetry} />}
  </View>
);

const { gray100 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: gray100 },
  aboveSheet: { paddingBottom: 80 },
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: gray100,
  },
});
