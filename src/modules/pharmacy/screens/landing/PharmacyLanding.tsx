import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@/components/buttons/Touchable';
import { SearchIcon } from '@/components/icons/SearchIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useActionWhenFocused } from '@/core/hooks/useActionWhenFocused';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { BreakpointContext } from '@/core/layout/BreakpointProvider';
import { BasketService } from '@/modules/orders/basket/service';
import { useNativeDriver } from '@/platform/motion';

import { RandomTextTyping, SEARCH_TERMS } from '../../components/RandomTextTyping';
import { ScreenNames } from '../../routeNames';
import { headerSizes, LandingHeader } from './LandingHeader';
import { OrderAgainCarousel } from './OrderAgainCarousel';
import { PharmacyFeaturedCategories, useFeaturedCategories } from './PharmacyFeaturedCategories';
import { type ScrollOffset, useIsBeyond, useScrollOffset } from './useScrollOffset';

export function PharmacyLanding() {
  const { bottom } = useSafeAreaInsets();
  const { spacer } = headerSizes[useContext(BreakpointContext)];
  const offset = useScrollOffset();
  // All that lies between the header and the search bar.
  const [stickAt, setStickAt] = useState(0);
  const featured = useFeaturedCategories();
  const [fetchBasket] = useAsyncAction(() => BasketService.getBasket().catch(() => {}));
  useActionWhenFocused(fetchBasket);

  return (
    <Animated.ScrollView
      onScroll={offset.onScroll}
      scrollEventThrottle={16}
      stickyHeaderIndices={[0]}
      showsVerticalScrollIndicator={false}
      style={styles.screen}
      contentContainerStyle={[styles.page, { paddingBottom: 20 + bottom }]}
    >
      <LandingHeader offset={offset} />
      <View
        style={{ paddingTop: spacer + 40 }}
        onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setStickAt(layout.height)}
      >
        <OrderAgainCarousel />
        <Text role="heading" xClass="Title1" allowFontScaling={false} style={styles.heading}>
          Browse Health Products
        </Text>
      </View>
      <SearchStrip offset={offset} stickAt={stickAt} loaded={featured.isReady} />
      <PharmacyFeaturedCategories {...featured} />
    </Animated.ScrollView>
  );
}

/** Stays under the top bar once it has reached it, and takes its colour. */
function SearchStrip({ offset, stickAt, loaded }: { offset: ScrollOffset; stickAt: number; loaded: boolean }) {
  const isStuck = useIsBeyond(offset, stickAt);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const toValue = isStuck ? 1 : 0;
    const motion = Animated.spring(opacity, {
      toValue,
      overshootClamping: true,
      useNativeDriver,
    });
    motion.start();
    return () => motion.stop();
  }, [opacity, isStuck]);
  const translateY = offset.y.interpolate({
    inputRange: [stickAt, stickAt + 1],
    outputRange: [0, 1],
    extrapolateLeft: 'clamp',
  });

  return (
    <Animated.View style={[styles.strip, { transform: [{ translateY }] }]}>
      <Animated.View style={[styles.backdrop, { opacity }]} />
      <AnimatedSearchBarText loaded={loaded} />
    </Animated.View>
  );
}

function AnimatedSearchBarText({ loaded }: { loaded: boolean }) {
  const navigation = useNavigation();
  const [index, setIndex] = useState(0);
  const open = () =>
    navigation.navigate(ScreenNames.CatalogSearch, { searchTerm: SEARCH_TERMS[index], fromSearch: true });
  return (
    <Touchable onPress={open} style={styles.search}>
      <View style={styles.terms}>
        {loaded && <RandomTextTyping searchTerms={SEARCH_TERMS} onChangeIndex={setIndex} />}
      </View>
      <View role="img" aria-label="Search products">
        <SearchIcon />
      </View>
    </Touchable>
  );
}

const { purple, gray200 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: purple },
  page: { flexGrow: 1, backgroundColor: 'white' },
  heading: { marginHorizontal: 20 },
  strip: { zIndex: 2, paddingHorizontal: 20, paddingVertical: 16 },
  backdrop: { ...StyleSheet.absoluteFill, top: -1, backgroundColor: purple },
  search: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: gray200,
    backgroundColor: 'white',
  },
  terms: { flex: 1 },
});
