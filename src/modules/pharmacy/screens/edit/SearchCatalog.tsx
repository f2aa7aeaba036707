import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { LiveSearch } from '@/components/widgets/LiveSearch';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useQuery } from '@/core/reading/useQuery';
import { BackButton } from '@/core/screen/BackButton';
import { getFinalNamesForItem } from '@/modules/orders/basket/items';
import type { MedicineProfile } from '@/modules/orders/basket/schemas';
import { systemName } from '@/platform/device/device';
import { sendEvent } from '@/platform/reports/analytics';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { QuantityStepper } from '../../components/QuantityStepper';
import { ProductRow } from '../../products/Body__BasketItem';
import { type ProductParams, useProductActions } from '../../products/useProductActions';
import { SheetScreenNames } from '../../routeNames';
import { getMedicineProfile } from '../../service';
import { SheetPage } from './SheetPage';
import { useSaveChanges } from './useSaveChanges';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

const searchDelayMs = 650;
const analyticsDelayMs = 600;

function useSearch(text: string) {
  // Ignore a space that the keyboard adds after a word, because each new search term clears the products.
  const searchTerm = text.trim();
  const fetchProducts = async (): Promise<MedicineProfile[]> => {
    const products = await getMedicineProfile({ search: searchTerm });
    if (products.length > 0 || !searchTerm) return products;
    // A medicine that is not in the catalogue can be ordered by its name.
    return [{ name: searchTerm }];
  };
  // The query is disabled, because the effect below calls `search`.
  const productsQuery = useQuery(fetchProducts, [searchTerm], { enabled: false });
  const { value: products, hasFailed, refresh: search } = productsQuery;

  // Search when the patient stops typing. After an added space, this repeats the search for the same `searchTerm`.
  useEffect(() => {
    const searchTimer = setTimeout(search, searchDelayMs);
    const analyticsTimer = setTimeout(() => {
      if (text) void sendEvent('search', { search_term: text });
    }, analyticsDelayMs);
    return () => {
      clearTimeout(searchTimer);
      clearTimeout(analyticsTimer);
    };
  }, [text, search]);

  // A new search term clears `products`, but the query isn't busy until the delay has ended.
  const isWaitingForSearch = !products && !hasFailed;
  return { products, isSearching: productsQuery.isBusy || isWaitingForSearch, hasFailed, search };
}

export function SearchCatalog() {
  const navigation = useNavigation();
  const editor = useContext(Context_EditPrescriptionSection);
  const saveChanges = useSaveChanges();
  const [text, setText] = useState('');
  const { products, isSearching, hasFailed, search } = useSearch(text);

  const header = (
    <>
      <View style={styles.title}>
        <BackButton button="chevron" />
        <Text role="heading" xClass="Title1">
          Search Items
        </Text>
      </View>
      <LiveSearch
        aria-label="Search from our catalog"
        placeholder="Search from our catalog"
        autoFocus
        value={text}
        onChangeText={setText}
      />
    </>
  );
  const openItems = () => navigation.navigate(SheetScreenNames.ItemsToOrder, undefined, { pop: true });
  const footer = (
    <BottomButton
      secondaryTitle={`View Items (${editor.tempBasket.length})`}
      onPressSecondary={openItems}
      primaryTitle="Save to Basket"
      primaryDisabled={!editor.hasDifferences}
      isPrimaryLoading={isSearching || editor.isLoading}
      onPressPrimary={saveChanges}
    />
  );

  return (
    <SheetPage header={header} footer={footer}>
      {hasFailed && <LoadingOrError contentName="The products" hasFailed onRetry={search} />}
      <FlatList
        data={products}
        keyExtractor={({ profileid, name, brandname }) => profileid ?? name ?? brandname ?? ''}
        renderItem={({ item }) => (
          <BottomSheetSearchItem
            product={item}
            prescriptionID={editor.prescriptionID}
            isTemporary
            message_success_add="Item added to your list successfully."
            onProductAddSuccess={search}
          />
        )}
        initialNumToRender={5}
        windowSize={11}
        keyboardShouldPersistTaps="handled"
        refreshControl={
          <RefreshControl refreshing={isSearching && systemName === 'android'} onRefresh={() => void search()} />
        }
      />
    </SheetPage>
  );
}

type SearchItemProps = ProductParams & { onProductAddSuccess: () => void };

function BottomSheetSearchItem({ onProductAddSuccess, ...productParams }: SearchItemProps) {
  const { savedQuantity, displayedQuantity, isLoading, action_addProduct, action_updateQuantity } =
    useProductActions(productParams);
  const isSelected = !!savedQuantity;
  return (
    <ProductRow {...productParams} childrenWidth={100}>
      {isSelected ? (
        <QuantityStepper
          type="basketItem"
          name={getFinalNamesForItem(productParams.product).title}
          quantity={displayedQuantity}
          onQuantityChange={action_updateQuantity}
        />
      ) : (
        <Button
          title="Select"
          xClass="btn003SolidPurpleSelected"
          isLoading={isLoading}
          onPress={() => action_addProduct(onProductAddSuccess)}
        />
      )}
    </ProductRow>
  );
}

const styles = StyleSheet.create({ title: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 32 } });
