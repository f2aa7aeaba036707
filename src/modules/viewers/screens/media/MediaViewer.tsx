import { useNavigation } from '@react-navigation/native';
import CircleCross from '@tabler/icons/filled/circle-x.svg';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';
import { extensionExtractor, isImage } from '@/modules/files/extensions';
import { CheckLocalForFileByName } from '@/modules/files/local/localFiles';
import { urlResolver } from '@/modules/files/local/names';
import { Video } from '@/platform/video/Video';

import { ZoomableImage } from '../../components/ZoomableImage';
import { OrderButton } from '../../orderButton/OrderButton';
import { LoadFailure } from '../../shownFile/notices';
import type { ViewerParams } from '../../types';
import { SaveButton } from './SaveButton';

/** One picture or video, which can be saved. */
export function MediaViewer({ route: { params } }: ScreenProps<'Flow__Viewers/MediaViewer'>) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const { uploadid, filename, channelid, pagetype, token, sender = 'patient' } = params;
  const uri = useShownCopy(params);
  const isPicture = isImage(extensionExtractor(uploadid));
  return (
    <PlainScreen
      ready
      disableScroll
      showTopBar={false}
      lastComponent={
        <OrderButton {...{ pagetype, uploadid, token, sender }} isNavigationPush={params.navigationPush} />
      }
      lastComponentFloating={false}
    >
      <View style={[styles.header, { marginTop: top }]}>
        <Touchable aria-label="Close" onPress={() => navigation.goBack()} style={styles.close}>
          <CircleCross aria-hidden width={32} height={32} color={Theme.Colors.brand.primary} />
        </Touchable>
        <SaveButton source={uri} {...{ uploadid, filename, channelid }} />
      </View>
      <View style={[styles.content, !isPicture && styles.dark]}>
        {uri ? isPicture ? <Picture uri={uri} /> : <Player uri={uri} /> : null}
      </View>
    </PlainScreen>
  );
}

/** A web address as it is; else the app's own copy, where it has one. */
function useShownCopy({ url = '', filename, channelid, uploadid }: ViewerParams) {
  const [shown, setShown] = useState(isWebURL(url) ? url : undefined);
  const look = useEffectEvent(async () => {
    if (shown) return;
    const { cacheExists, cachePath } = await CheckLocalForFileByName({ filename, channelid, uploadid });
    setShown(cacheExists ? urlResolver(cachePath) : url);
  });
  useEffect(() => void look(), []);
  return shown;
}

function Picture({ uri }: { uri: string }) {
  const { shouldRender, hasFailed, reload, onLoad, onError } = useReloadOnError();
  return (
    <>
      {shouldRender && <ZoomableImage {...{ uri, onLoad, onError }} />}
      {hasFailed && <LoadFailure onReload={reload} backgroundColor="white" />}
    </>
  );
}

function Player({ uri }: { uri: string }) {
  const [isBuffering, setIsBuffering] = useState(true);
  const { shouldRender, hasFailed, onLoad, onError } = useReloadOnError();
  return (
    <>
      {shouldRender && <Video {...{ uri, onLoad, onError }} onBuffer={setIsBuffering} />}
      <View style={styles.over}>
        {hasFailed ? (
          <Text xClass={['Body1', 'white']}>Video can't be loaded.</Text>
        ) : (
          isBuffering && <ActivityIndicator showLogo={false} color="white" />
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  header: {
    height: 50,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  close: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
  content: { flex: 1, overflow: 'hidden', borderTopLeftRadius: 15, borderTopRightRadius: 15, backgroundColor: 'white' },
  dark: { backgroundColor: Theme.Colors.brand.dark },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
