import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useRead } from '@/core/reading/useRead';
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

const height = 150;
const widest = 220;

/** A picture in a message. Its box is as high before it has come as after, so that the list stays still. */
export function MediaThumbnail(props: Props) {
  const { token, uploadid, orderid, sender, received, tokenDetails: { doctorName, patientName } = {} } = props;
  const navigation = useNavigation();
  const { url, fileInfo, cloudFileType, isDrawn, onLoad, onError } = usePicture(props);
  const [aspectRatio, setAspectRatio] = useState(1);
  const width = clamp(height * aspectRatio, MIN_MEDIA_WIDTH, widest);
  if (!url) return <View style={styles.box} />;

  const file = { token, uploadid, orderid, sender, received, ...fileInfo, url, extension: getFileExtension(props) };
  const open = () =>
    navigation.navigate(
      ScreenNames.FileViewer,
      { ...file, doctorName, patientName, cloudFileType },
      { pop: true, merge: true },
    );

  if (!isDrawn) {
    return (
      <Touchable onPress={open} style={[styles.box, styles.failed]}>
        <Text allowFontScaling={false} xClass={['Body3', 'bold', 'textCenter']}>
          Failed to load preview.
        </Text>
      </Touchable>
    );
  }
  return (
    <Touchable aria-label="Open picture" onPress={open} style={[styles.box, { width }]}>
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

/** Asks for a fresh address where the known one has run out at the showing, and again while the picture doesn't load. */
function usePicture(file: Props) {
  const { uploadid, orderid, token: given } = file;
  const { fileInfo, cloudFileType } = useFileCache(file);
  const url = fileInfo?.url || file.url;
  // By a clock that is ahead every new address has run out, too.
  const [isWanted] = useState(!url || (!!fileInfo?.url && !hasValidURL(fileInfo)));
  const { isBusy, refresh } = useRead(
    async () => {
      const known = store.getState().Files.cache.all[uploadid ?? ''];
      const token = given || known?.token;
      return isLocalFile(uploadid) || UIFetchByCloudFileType({ uploadid, ...known, token, orderid, cloudFileType });
    },
    [uploadid, given, orderid, cloudFileType],
    { enabled: isWanted },
  );
  const { shouldRender, onLoad, onError } = useReloadOnError(refresh);
  return { url: isBusy ? undefined : url, fileInfo, cloudFileType, isDrawn: shouldRender, onLoad, onError };
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  box: { width: height, height, maxWidth: '100%', borderRadius: 10, overflow: 'hidden' },
  failed: {
    justifyContent: 'center',
    padding: 10,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: brand.gray200,
    backgroundColor: 'white',
  },
});
