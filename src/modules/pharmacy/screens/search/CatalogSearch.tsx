import { useNavigation } from '@react-navigation/native';
import Clip from '@tabler/icons/outline/paperclip.svg';
import { useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { ChevronRight } from '@/components/icons/ChevronRight';
import type { TextInputRef } from '@/components/inputs/TextInput';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LiveSearch } from '@/components/widgets/LiveSearch';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useTimeout } from '@/core/hooks/timers';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { systemName } from '@/platform/device/device';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { AddToBasketContextProvider } from '../../components/AddToBasket';
import { BasketCountIcon } from '../../components/BasketCountIcon';
import { RandomTextTyping, SEARCH_TERMS } from '../../components/RandomTextTyping';
import { ScreenNames } from '../../routeNames';
import { PharmacyCatalogItem } from './PharmacyCatalogItem';
import { useCatalogSearch } from './useCatalogSearch';

const focusDelayMs = 400;

export function CatalogSearch({ route: { params } }: ScreenProps<'Pharmacy/CatalogSearch'>) {
  const { text, placeholder, products, hasMorePages, failedRequest, isRefreshing, ...search } =
    useCatalogSearch(params);
  const fieldRef = useRef<TextInputRef>(null);
  useTimeout(focusDelayMs, () => fieldRef.current?.focus(), Boolean(params?.fromSearch));

  // With an odd number of products, an empty cell completes the last row.
  const cells = products.length % 2 === 0 ? products : [...products, null];
  const loadError = <LoadingOrError contentName="More products" hasFailed onRetry={search.loadNextPage} />;
  const loadingFooter = hasMorePages ? <ActivityIndicator size="md" /> : undefined;

  return (
    <AddToBasketContextProvider>
      <PlainScreen
        title="Tessaline Pharmacy"
        topBarType="default"
        tail={<BasketCountIcon />}
        adjustRightSide={false}
        ready
        disableScroll
        lastComponent={<FloatingBar />}
      >
        <View style={styles.header}>
          <LiveSearch
            aria-label="Search products"
            textFieldRef={fieldRef}
            value={text}
            placeholder={placeholder}
            onChangeText={search.changeText}
            selectTextOnFocus
          >
            {/* The animated example terms would cover the placeholder, so only one of them is shown. */}
            {!text && !placeholder && (
              <View style={styles.exampleTerms}>
                <RandomTextTyping searchTerms={SEARCH_TERMS} />
              </View>
            )}
          </LiveSearch>
          {!!text && <CustomItemNotice />}
          {failedRequest === 'search' && (
            <LoadingOrError contentName="The products" hasFailed onRetry={search.refresh} />
          )}
        </View>
        <FlatList
          data={cells}
          numColumns={2}
          keyExtractor={(product) => product?.profileid ?? `typed ${product?.name}`}
          renderItem={({ item }) => (
            <View style={styles.cell}>
              {item && <PharmacyCatalogItem product={item} onProductAddSuccess={search.refresh} />}
            </View>
          )}
          initialNumToRender={6}
          windowSize={11}
          // The error message changes the list's height, which would call `onEndReached` again.
          onEndReached={failedRequest ? undefined : search.loadNextPage}
          onEndReachedThreshold={0.5}
          ListFooterComponent={failedRequest === 'page' ? loadError : loadingFooter}
          refreshControl={
            <RefreshControl refreshing={isRefreshing && systemName === 'android'} onRefresh={search.refresh} />
          }
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.grid}
        />
      </PlainScreen>
    </AddToBasketContextProvider>
  );
}

function CustomItemNotice() {
  return (
    <FadeInOut isVisible duration={500}>
      <Text xClass="Label1">
        <Text xClass={['Label2', 'purple']}>Looking for something specific?</Text> Type it in and add it to the basket!
      </Text>
    </FadeInOut>
  );
}

function FloatingBar() {
  const navigation = useNavigation();
  return (
    <Touchable onPress={() => navigation.navigate(ScreenNames.FileSelector)} style={styles.bar}>
      <Clip width={22} height={22} color="white" strokeWidth={1.6} />
      <Text xClass={['Body2', 'white', 'flex']}>Attach your prescription</Text>
      <ChevronRight pathFill="white" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 20, paddingBottom: 6 },
  exampleTerms: { ...StyleSheet.absoluteFill, left: 11, right: 44, justifyContent: 'center', pointerEvents: 'none' },
  grid: { paddingHorizontal: 15, paddingBottom: 100 },
  cell: { width: '50%', flexDirection: 'row', padding: 5 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 48,
    marginHorizontal: 20,
    marginBottom: 24,
    paddingHorizontal: 16,
    borderRadius: 10,
    backgroundColor: Theme.Colors.brand.purple,
    boxShadow: '0px 2px 10px rgba(0, 0, 0, 0.2)',
  },
});
