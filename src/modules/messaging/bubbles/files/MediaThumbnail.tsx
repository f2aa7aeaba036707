import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useQuery } from '@/core/reading/useQuery';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { store } from '@/core/store/store';
import { clamp } from '@/core/values';
import { UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { hasValidURL } from '@/modules/files/expiry';
import type { FileRecord } from '@/modules/files/schemas';
import { ScreenNames } from '@/modules/viewers/routeNames';

import type { TokenDetails } from '../../kit/contexts';
import { MIN_MEDIA_WIDTH } from '../../kit/DefaultBubble';
import { getFileExtension, isLocalFile, useFileCache } from './useFileCache';

type Props = FileRecord & { name?: string; sender?: string; cloudFileType?: string; tokenDetails?: TokenDetails };

const pictureHeight = 150;
const maxPictureWidth = 220;
const navigationOptions = { pop: true, merge: true };

/** A picture in a message. The height is the same before and after loading, so that the list doesn't move. */
export function MediaThumbnail(props: Props) {
  const { token, uploadid, orderid, sender, received, tokenDetails: { doctorName, patientName } = {} } = props;
  const navigation = useNavigation();
  const { url, storedFile, cloudFileType, fetchNewUrl } = usePictureUrl(props);
  // After an error, the picture is hidden until the next attempt, which first fetches a new URL.
  const { shouldRenderContent: shouldRenderPicture, onLoad, onError } = useReloadOnError(fetchNewUrl);
  const [aspectRatio, setAspectRatio] = useState(1);
  const width = clamp(pictureHeight * aspectRatio, MIN_MEDIA_WIDTH, maxPictureWidth);
  if (!url) return <View style={styles.box} />;

  const extension = getFileExtension(props);
  const file = { token, uploadid, orderid, sender, received, ...storedFile, url, extension };
  const openPicture = () => {
    const viewerParams = { ...file, doctorName, patientName, cloudFileType };
    navigation.navigate(ScreenNames.FileViewer, viewerParams, navigationOptions);
  };

  if (!shouldRenderPicture) {
    return (
      <Touchable onPress={openPicture} style={[styles.box, styles.failed]}>
        <Text allowFontScaling={false} xClass={['Body3', 'bold', 'textCenter']}>
          Failed to load preview.
        </Text>
      </Touchable>
    );
  }
  return (
    <Touchable aria-label="Open picture" onPress={openPicture} style={[styles.box, { width }]}>
      <Image
        accessibilityLabel=""
        source={{ uri: url }}
        contentFit="cover"
        cachePolicy="memory"
        onLoad={({ source }) => {
          setAspectRatio(source.width / source.height || 1);
          onLoad();
        }}
        onError={onError}
        style={StyleSheet.absoluteFill}
      />
    </Touchable>
  );
}

async function fetchUrlIntoStore({ uploadid, orderid, token, cloudFileType }: Props): Promise<void> {
  if (isLocalFile(uploadid)) return;
  const storedFile = store.getState().Files.cache.all[uploadid ?? ''];
  const fileToken = token || storedFile?.token;
  await UIFetchByCloudFileType({ uploadid, ...storedFile, token: fileToken, orderid, cloudFileType });
}

/**
 * Returns the URL of the picture. If the URL is missing or has expired on mount, fetches a new one. `url` is
 * `undefined` while a new URL is fetched.
 */
function usePictureUrl(file: Props) {
  const { uploadid, orderid, token } = file;
  const { fileInfo: storedFile, cloudFileType } = useFileCache(file);
  const url = storedFile?.url || file.url;
  // The expiry time of `file.url` is unknown, so only a stored URL can count as expired.
  const isStoredUrlExpired = !!storedFile?.url && !hasValidURL(storedFile);
  // Only check on mount. If the phone's clock is ahead, a new URL seems expired, too, and would be fetched again.
  const [needsNewUrlOnMount] = useState(!url || isStoredUrlExpired);
  // The new URL arrives through the store, as `storedFile.url`.
  const { isBusy: isFetchingNewUrl, refresh: fetchNewUrl } = useQuery(
    () => fetchUrlIntoStore({ uploadid, orderid, token, cloudFileType }),
    [uploadid, token, orderid, cloudFileType],
    { enabled: needsNewUrlOnMount },
  );
  return { url: isFetchingNewUrl ? undefined : url, storedFile, cloudFileType, fetchNewUrl };
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  box: { width: pictureHeight, height: pictureHeight, maxWidth: '100%', borderRadius: 10, overflow: 'hidden' },
  failed: {
    justifyContent: 'center',
    padding: 10,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: brand.gray200,
    backgroundColor: 'white',
  },
});
