/*
 * Shows one picture or video under a header with a close and a save button, and puts an order
 * button below. The route params are first turned into a single media URL, either at once or after
 * a look at the cached files. The content and the save button both use that URL. Pictures and
 * videos have separate components, but both leave the handling of load errors to the same reload
 * hook.
 */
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
import { LoadFailure } from '../../content/notices';
import { OrderButton } from '../../orderButton/OrderButton';
import type { ViewerParams } from '../../types';
import { SaveButton } from './SaveButton';

/** Shows an image or a video, with a button that saves the file on the phone. */
export function MediaViewer({ route: { params } }: ScreenProps<'Flow__Viewers/MediaViewer'>) {
  const navigation = useNavigation();
  const { top: topInset } = useSafeAreaInsets();
  // A missing sender is treated as the patient, and the order button receives that value.
  const { uploadid, filename, channelid, pagetype, token, sender = 'patient' } = params;
  const mediaURL = useMediaURL(params);
  // The extension comes from the upload id and not from the URL. A file that isn't recognised as
  // an image goes to the video player.
  const isPicture = isImage(extensionExtractor(uploadid));
  const MediaComponent = isPicture ? Picture : VideoPlayer;
  return (
    <PlainScreen
      ready
      disableScroll
      showTopBar={false}
      lastComponent={
        <OrderButton
          pagetype={pagetype}
          uploadid={uploadid}
          token={token}
          sender={sender}
          isNavigationPush={params.navigationPush}
        />
      }
      lastComponentFloating={false}
    >
      <View style={[styles.header, { marginTop: topInset }]}>
        <Touchable aria-label="Close" onPress={() => navigation.goBack()} style={styles.closeButton}>
          <CircleCross aria-hidden width={32} height={32} color={Theme.Colors.brand.primary} />
        </Touchable>
        <SaveButton source={mediaURL} uploadid={uploadid} filename={filename} channelid={channelid} />
      </View>
      <View style={[styles.content, !isPicture && styles.videoBackground]}>
        {mediaURL ? <MediaComponent uri={mediaURL} /> : null}
      </View>
    </PlainScreen>
  );
}

/** Returns the `url` param if it is a web URL or if the file isn't cached. Otherwise, returns the cached file's URL. */
function useMediaURL({ url: urlParam = '', filename, channelid, uploadid }: ViewerParams) {
  // A web URL is ready in the first render. In the other cases the state is undefined until the
  // lookup ends, and the content area stays empty meanwhile.
  const [mediaURL, setMediaURL] = useState(isWebURL(urlParam) ? urlParam : undefined);
  // As an effect event, the function reads current values without being a dependency of the effect
  // that calls it.
  const findLocalFile = useEffectEvent(async () => {
    if (mediaURL) return;
    const { cacheExists, cachePath } = await CheckLocalForFileByName({ filename, channelid, uploadid });
    // If the file isn't cached and there is no `url` param, the state becomes an empty string,
    // which also renders no content.
    setMediaURL(cacheExists ? urlResolver(cachePath) : urlParam);
  });
  // The lookup runs once per mount, so later changes of the params don't start another one. `void`
  // drops the promise, because React expects an effect to return nothing or a cleanup function.
  useEffect(() => void findLocalFile(), []);
  return mediaURL;
}

function Picture({ uri }: { uri: string }) {
  const { shouldRenderContent: shouldRenderImage, hasFailed, reload, onLoad, onError } = useReloadOnError();
  // During an automatic retry, the image loads behind the error message.
  return (
    <>
      {shouldRenderImage && <ZoomableImage uri={uri} onLoad={onLoad} onError={onError} />}
      {hasFailed && <LoadFailure onReload={reload} backgroundColor="white" />}
    </>
  );
}

function VideoPlayer({ uri }: { uri: string }) {
  // Starts as true so that the spinner is visible before the player has reported anything through
  // `onBuffer`.
  const [isBuffering, setIsBuffering] = useState(true);
  // After an error, the video is removed until the next attempt to load it.
  const { shouldRenderContent: shouldRenderVideo, hasFailed, onLoad, onError } = useReloadOnError();
  // The overlay lies on top of the video but ignores pointer events, so touches still reach the
  // player. The error text takes precedence over the spinner, even if the last report said that
  // the video was buffering.
  return (
    <>
      {shouldRenderVideo && <Video uri={uri} onLoad={onLoad} onError={onError} onBuffer={setIsBuffering} />}
      <View style={styles.overlay}>
        {hasFailed && <Text xClass={['Body1', 'white']}>Video can't be loaded.</Text>}
        {!hasFailed && isBuffering && <ActivityIndicator showLogo={false} color="white" />}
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
  closeButton: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
  content: { flex: 1, overflow: 'hidden', borderTopLeftRadius: 15, borderTopRightRadius: 15, backgroundColor: 'white' },
  videoBackground: { backgroundColor: Theme.Colors.brand.dark },
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
