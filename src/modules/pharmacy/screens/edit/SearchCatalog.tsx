import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { LiveSearch } from '@/components/widgets/LiveSearch';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useRead } from '@/core/reading/useRead';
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
import { useSaving } from './useSaving';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

function useSearch(text: string) {
  // What is found stays while a keyboard puts its space behind the word.
  const wanted = text.trim();
  const read = async (): Promise<MedicineProfile[]> => {
    const found = await getMedicineProfile({ search: wanted });
    return found.length || !wanted ? found : [{ name: wanted }];
  };
  const { value: results, isBusy, hasFailed, refresh: search } = useRead(read, [wanted], { enabled: false });

  useEffect(() => {
    const searching = setTimeout(search, 650);
    const counting = setTimeout(() => text && sendEvent('search', { search_term: text }), 600);
    return () => {
      clearTimeout(searching);
      clearTimeout(counting);
    };
  }, [text, search]);

  return { results, isSearching: isBusy || !(results || hasFailed), hasFailed, search };
}

export function SearchCatalog() {
  const navigation = useNavigation();
  const copy = useContext(Context_EditPrescriptionSection);
  const save = useSaving();
  const [text, setText] = useState('');
  const { results, isSearching, hasFailed, search } = useSearch(text);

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
  const footer = (
    <BottomButton
      secondaryTitle={`View Items (${copy.tempBasket.length})`}
      onPressSecondary={() => navigation.navigate(SheetScreenNames.ItemsToOrder, undefined, { pop: true })}
      primaryTitle="Save to Basket"
      primaryDisabled={!copy.hasDifferences}
      isPrimaryLoading={isSearching || copy.isLoading}
      onPressPrimary={save}
    />
  );

  return (
    <SheetPage header={header} footer={footer}>
      {hasFailed && <LoadingOrError contentName="The products" hasFailed onRetry={search} />}
      <FlatList
        data={results}
        keyExtractor={({ profileid, name, brandname }) => profileid ?? name ?? brandname ?? ''}
        renderItem={({ item }) => (
          <BottomSheetSearchItem
            product={item}
            prescriptionID={copy.prescriptionID}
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

function BottomSheetSearchItem({
  onProductAddSuccess,
  ...params
}: ProductParams & { onProductAddSuccess: () => void }) {
  const { quantity, shownQuantity, isLoading, action_addProduct, action_updateQuantity } = useProductActions(params);
  return (
    <ProductRow {...params} controlWidth={100}>
      {quantity ? (
        <QuantityStepper
          type="basketItem"
          name={getFinalNamesForItem(params.product).title}
          quantity={shownQuantity}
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
