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
import { Fading } from '@/components/widgets/motion/Fading';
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

export function CatalogSearch({ route: { params } }: ScreenProps<'Pharmacy/CatalogSearch'>) {
  const { text, placeholder, type, products, hasMore, failed, isRefreshing, refresh, nextPage } =
    useCatalogSearch(params);
  const field = useRef<TextInputRef>(null);
  const fromSearch = params?.fromSearch;
  useTimeout(400, () => field.current?.focus(), Boolean(fromSearch));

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
        <View style={styles.search}>
          <LiveSearch
            aria-label="Search products"
            textFieldRef={field}
            value={text}
            placeholder={placeholder}
            onChangeText={type}
            selectTextOnFocus
          >
            {/* The samples make way for a placeholder, which stands in the same place. */}
            {!text && !placeholder && (
              <View style={styles.samples}>
                <RandomTextTyping searchTerms={SEARCH_TERMS} />
              </View>
            )}
          </LiveSearch>
          {!!text && <CustomItemNotice />}
          {failed === 'search' && <LoadingOrError contentName="The products" hasFailed onRetry={refresh} />}
        </View>
        <FlatList
          data={products.length % 2 ? [...products, null] : products}
          numColumns={2}
          keyExtractor={(product) => product?.profileid ?? `typed ${product?.name}`}
          renderItem={({ item }) => (
            <View style={styles.cell}>
              {item && <PharmacyCatalogItem product={item} onProductAddSuccess={refresh} />}
            </View>
          )}
          initialNumToRender={6}
          windowSize={11}
          // The note itself moves the list's end, which would ask again without a pause.
          onEndReached={failed ? undefined : nextPage}
          onEndReachedThreshold={0.5}
          ListFooterComponent={
            failed === 'page' ? (
              <LoadingOrError contentName="More products" hasFailed onRetry={nextPage} />
            ) : hasMore ? (
              <ActivityIndicator size="md" />
            ) : undefined
          }
          refreshControl={<RefreshControl refreshing={isRefreshing && systemName === 'android'} onRefresh={refresh} />}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.grid}
        />
      </PlainScreen>
    </AddToBasketContextProvider>
  );
}

function CustomItemNotice() {
  return (
    <Fading shown duration={500}>
      <Text xClass="Label1">
        <Text xClass={['Label2', 'purple']}>Looking for something specific?</Text> Type it in and add it to the basket!
      </Text>
    </Fading>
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
  search: { paddingHorizontal: 20, paddingBottom: 6 },
  samples: { ...StyleSheet.absoluteFill, left: 11, right: 44, justifyContent: 'center', pointerEvents: 'none' },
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
