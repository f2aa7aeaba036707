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
import { useAdvertisementViews } from '@/core/logging/advertisements';
import { logEvent } from '@/core/logging/logging';
import { id, objectOf, optional, text } from '@/core/schemas/schema';
import { isSecureURL } from '@/core/urls';

const video = objectOf({
  url: text,
  title: optional(text),
  adid: optional(id),
  thumbnail: optional(text),
  author: optional(text),
});

/** The flag's video, if it names one that can be opened safely. */
export function useMainVideo() {
  const given = video(useFeatureFlagSelector((flags) => flags.dodivede_featuredvideos?.mainVideo));
  return given && isSecureURL(given.url) ? given : undefined;
}

export type FeaturedVideoProps = ScrollVisibility & { isElementSeen?: (isSeen: boolean | null) => void };

type Props = FeaturedVideoProps & { collapsed?: boolean; hideAuthor?: boolean; hideSectionTitle?: boolean };

export function FeaturedVideo({ isElementSeen, collapsed, hideAuthor, hideSectionTitle, ...sight }: Props) {
  const navigation = useNavigation();
  const { url, title, adid, thumbnail, author } = useMainVideo() ?? {};
  const { viewRef, isSeen, toggle } = useIsElemVisibleInScrollView(sight);
  useEffect(() => {
    isElementSeen?.(url ? isSeen : null);
  }, [isElementSeen, isSeen, url]);
  useAdvertisementViews(isSeen ? adid : undefined, 'Midsection');
  if (!url) return null;

  const open = () => {
    if (adid) logEvent('Advertisement__Opened')({ id: adid, source: 'YoutubeEmbed' });
    navigation.navigate('Modal__WebView', { url, title, __modifierKey: 'WebViewModal/YoutubeEmbed' });
  };
  return (
    <View ref={viewRef} onLayout={toggle} style={styles.section}>
      {!hideSectionTitle && (
        <Text role="heading" xClass="Title1">
          Featured Video
        </Text>
      )}
      <ShadowPanel onPress={title ? open : undefined} style={[styles.panel, collapsed && styles.centred]}>
        <View aria-hidden style={[styles.thumbnail, collapsed && styles.small]}>
          <Image accessibilityLabel="" source={thumbnail} contentFit="cover" style={StyleSheet.absoluteFill} />
          <View style={styles.shade}>
            <Play width={16} height={17} color="white" />
          </View>
        </View>
        <View style={styles.words}>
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
  centred: { alignItems: 'center' },
  thumbnail: {
    width: 150,
    height: 84,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Theme.Colors.brand.gray100,
  },
  small: { width: 64, height: 36 },
  shade: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(28,28, 28,0.53)' },
  words: { flex: 1, gap: 4 },
});
