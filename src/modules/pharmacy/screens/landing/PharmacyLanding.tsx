/*
 * Puts the pharmacy landing page together as one scroll view and keeps the header and the search
 * bar in view. `PharmacyLanding` owns the scroll values and passes them to both. The header sticks
 * through the scroll view itself, whereas the search bar is moved by a transform that starts at a
 * measured height. The state of the featured categories is also held here, because it decides when
 * the search bar starts to show example terms.
 */
import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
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
import { getDistanceScrolledPast, type ScrollValues, useIsScrolledPast, useScrollValues } from './useScrollValues';

/**
 * Added to the header's `contentOffset`. On `small`, the content therefore starts 68 + 40 = 108
 * below the top of its container.
 */
const spaceBelowHeader = 40;

export function PharmacyLanding() {
  const { bottom: bottomInset } = useSafeAreaInsets();
  const breakpoint = useContext(BreakpointContext);
  const scrollValues = useScrollValues();
  // Stays 0 until the first layout. It is measured rather than computed, because the carousel
  // above the search bar may appear later and change the height.
  const [heightAboveSearchBar, setHeightAboveSearchBar] = useState(0);
  const featuredCategories = useFeaturedCategories();
  // The empty `catch` swallows a failed request, so the page shows no error for the basket.
  const [fetchBasket] = useAsyncAction(() => BasketService.getBasket().catch(() => {}));
  useActionWhenFocused(fetchBasket);

  // The measured view fills the space between the header and the search bar. Once the page has
  // scrolled by its height, the search bar touches the header, which makes this height the right
  // `stickyFrom`.
  const updateHeightAboveSearchBar = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In a browser, a screen reports a height of 0 while another screen covers it.
    if (layout.height > 0) setHeightAboveSearchBar(layout.height);
  };

  // `stickyHeaderIndices` refers to the position among the children, so `LandingHeader` must
  // remain the first child.
  return (
    <Animated.ScrollView
      onScroll={scrollValues.onScroll}
      scrollEventThrottle={16}
      stickyHeaderIndices={[0]}
      showsVerticalScrollIndicator={false}
      style={styles.screen}
      contentContainerStyle={[styles.page, { paddingBottom: 20 + bottomInset }]}
    >
      <LandingHeader scrollValues={scrollValues} />
      <View
        style={{ paddingTop: headerSizes[breakpoint].contentOffset + spaceBelowHeader }}
        onLayout={updateHeightAboveSearchBar}
      >
        <OrderAgainCarousel />
        <Text role="heading" xClass="Title1" allowFontScaling={false} style={styles.heading}>
          Browse Health Products
        </Text>
      </View>
      <StickySearchBar
        scrollValues={scrollValues}
        stickyFrom={heightAboveSearchBar}
        areExampleTermsShown={featuredCategories.isReady}
      />
      <PharmacyFeaturedCategories {...featuredCategories} />
    </Animated.ScrollView>
  );
}

type SearchBarProps = {
  scrollValues: ScrollValues;
  /** How far the page scrolls until the search bar reaches the header. */
  stickyFrom: number;
  /**
   * False until the delay in `useFeaturedCategories` has passed. Until then the field is empty but
   * can be pressed.
   */
  areExampleTermsShown: boolean;
};

function StickySearchBar({ scrollValues, stickyFrom, areExampleTermsShown }: SearchBarProps) {
  const isSticky = useIsScrolledPast(scrollValues, stickyFrom);
  // The initializer creates the value once, so the opacity survives re-rendering and a new
  // animation continues from the current value.
  const [backgroundOpacity] = useState(() => new Animated.Value(0));
  // Fades the purple background in when the bar reaches the header, and out when it leaves.
  // `overshootClamping` stops the spring at its target, so the opacity doesn't swing past 0 or 1.
  // The cleanup ends a running spring before the opposite one starts.
  useEffect(() => {
    const animation = Animated.spring(backgroundOpacity, {
      toValue: isSticky ? 1 : 0,
      overshootClamping: true,
      useNativeDriver,
    });
    animation.start();
    return () => animation.stop();
  }, [backgroundOpacity, isSticky]);

  // After `stickyFrom`, the bar moves down as fast as the page scrolls up, so it stays below the header.
  const translateY = getDistanceScrolledPast(scrollValues, stickyFrom);

  // The background is a layer of its own, so that only the purple fades and the search field stays
  // opaque.
  return (
    <Animated.View style={[styles.searchBar, { transform: [{ translateY }] }]}>
      <Animated.View style={[styles.background, { opacity: backgroundOpacity }]} />
      <AnimatedSearchBarText areExampleTermsShown={areExampleTermsShown} />
    </Animated.View>
  );
}

/** Looks like a search field with changing example terms. A press opens the search. */
function AnimatedSearchBarText({ areExampleTermsShown }: Pick<SearchBarProps, 'areExampleTermsShown'>) {
  const navigation = useNavigation();
  // `RandomTextTyping` reports the index of its term here. Both sides must use the same
  // `SEARCH_TERMS`, or a press would search for a term other than the one shown.
  const [termIndex, setTermIndex] = useState(0);
  const openSearch = () =>
    navigation.navigate(ScreenNames.CatalogSearch, { searchTerm: SEARCH_TERMS[termIndex], fromSearch: true });
  return (
    <Touchable onPress={openSearch} style={styles.searchField}>
      <View style={styles.searchTerm}>
        {areExampleTermsShown && <RandomTextTyping searchTerms={SEARCH_TERMS} onChangeIndex={setTermIndex} />}
      </View>
      <View role="img" aria-label="Search products">
        <SearchIcon />
      </View>
    </Touchable>
  );
}

const { purple, gray200 } = Theme.Colors.brand;

/**
 * The `zIndex` keeps the moved search bar above the categories, which come later in the page. Its
 * background begins one pixel higher than the bar and so overlaps the header's edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: purple },
  page: { flexGrow: 1, backgroundColor: 'white' },
  heading: { marginHorizontal: 20 },
  searchBar: { zIndex: 2, paddingHorizontal: 20, paddingVertical: 16 },
  background: { ...StyleSheet.absoluteFill, top: -1, backgroundColor: purple },
  searchField: {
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
  searchTerm: { flex: 1 },
});
