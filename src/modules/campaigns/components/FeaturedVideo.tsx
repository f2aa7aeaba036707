/*
 * Shows a promoted video from a feature flag as a panel that opens in a web view. `useMainVideo`
 * checks the flag's value, and `FeaturedVideo` renders nothing if no usable video remains.
 * Visibility in the scroll view drives two things: the parent's `isElementSeen` callback and the
 * logging of advertisement views.
 */
import { useNavigation } from '@react-navigation/native';
import Play from '@tabler/icons/filled/player-play.svg';
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useIsElemVisibleInScrollView } from '@/components/widgets/useIsElemVisibleInScrollView';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { ScrollVisibility } from '@/core/hooks/useScrollVisibility';
import { useLogAdvertisementViews } from '@/core/logging/advertisements';
import { logEvent } from '@/core/logging/logging';
import { id, objectOf, optional, text } from '@/core/schemas/schema';
import { isSecureURL } from '@/core/urls';

/**
 * Only `url` is required; the view copes with each missing optional field.
 */
const videoSchema = objectOf({
  url: text,
  title: optional(text),
  adid: optional(id),
  thumbnail: optional(text),
  author: optional(text),
});

export function useMainVideo() {
  const flagValue = useFeatureFlagSelector((flags) => flags.dodivede_featuredvideos?.mainVideo);
  const video = videoSchema(flagValue);
  // A URL that fails the check counts as no video, so it never reaches the web view.
  return video && isSecureURL(video.url) ? video : undefined;
}

export type FeaturedVideoProps = ScrollVisibility & {
  /** Called when the video enters or leaves the viewport. Called with null if there is no video. */
  isElementSeen?: (isSeen: boolean | null) => void;
};

type Props = FeaturedVideoProps & { collapsed?: boolean; hideAuthor?: boolean; hideSectionTitle?: boolean };

export function FeaturedVideo(props: Props) {
  const { isElementSeen: onSeenChange, collapsed, hideAuthor, hideSectionTitle, ...visibilityProps } = props;
  const navigation = useNavigation();
  // Without a video, all fields are undefined rather than the component returning here, because
  // the hooks below have to run in every render.
  const { url, title, adid, thumbnail, author } = useMainVideo() ?? {};
  const { viewRef, isSeen, toggle: handleLayout } = useIsElemVisibleInScrollView(visibilityProps);
  useEffect(() => {
    // `null` lets the parent tell a missing video from one that is merely out of view, which gives
    // false. A callback with a new identity is called again even if nothing else changed, so it
    // should be stable.
    onSeenChange?.(url ? isSeen : null);
  }, [onSeenChange, isSeen, url]);
  // Passing undefined while the panel is out of view, or without an `adid`, leaves no
  // advertisement to log.
  useLogAdvertisementViews(isSeen ? adid : undefined, 'Midsection');
  if (!url) return null;

  // Used only if the video has a title; otherwise the panel is shown but gets no press handler.
  // Without an `adid`, the video opens unlogged.
  const openVideo = () => {
    if (adid) logEvent('Advertisement__Opened')({ id: adid, source: 'YoutubeEmbed' });
    navigation.navigate('Modal__WebView', { url, title, __modifierKey: 'WebViewModal/YoutubeEmbed' });
  };
  return (
    <View ref={viewRef} onLayout={handleLayout} style={styles.section}>
      {!hideSectionTitle && (
        <Text role="heading" xClass="Title1">
          Featured Video
        </Text>
      )}
      <ShadowPanel onPress={title ? openVideo : undefined} style={[styles.panel, collapsed && styles.collapsedPanel]}>
        <View aria-hidden style={[styles.thumbnail, collapsed && styles.collapsedThumbnail]}>
          <Image accessibilityLabel="" source={thumbnail} contentFit="cover" style={StyleSheet.absoluteFill} />
          <View style={styles.playOverlay}>
            <Play width={16} height={17} color="white" />
          </View>
        </View>
        <View style={styles.texts}>
          {!!title && <Text xClass="Body5">{title}</Text>}
          {!hideAuthor && !!author && <Text xClass={['Label1', 'gray400']}>{author}</Text>}
        </View>
      </ShadowPanel>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 16 },
  panel: {
    flexDirection: 'row',
    gap: 10,
    padding: 8,
    borderWidth: 1,
    borderColor: '#736FDC1A',
    boxShadow: '0 1px 8px #1C9EF926',
  },
  collapsedPanel: { alignItems: 'center' },
  thumbnail: {
    width: 150,
    height: 84,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Theme.Colors.brand.gray100,
  },
  collapsedThumbnail: { width: 64, height: 36 },
  playOverlay: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(28,28, 28,0.53)' },
  texts: { flex: 1, gap: 4 },
});
