/*
 * Turns the basket from `useBasket` into one flat list of rows and surrounds it with the title,
 * the "Add More" button and the checkout footer. `createRows` joins the rows of the three kinds of
 * section, and `useBasketScroll` ties the list to the footer and to the prescription named in the
 * route params. What fills the screen depends on the basket's state: an error note, the empty
 * state or the list. Items that haven't reached the basket are shown above that content, outside
 * the list.
 */
import { useNavigation } from '@react-navigation/native';
import Basket from '@tabler/icons/outline/basket.svg';
import Pill from '@tabler/icons/outline/pill.svg';
import Plus from '@tabler/icons/outline/plus.svg';
import { Fragment, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { FlashList } from '@/components/layout/FlashList';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useModalController } from '@/core/modalStack/contexts';
import type { ScreenProps } from '@/core/navigation/Route';
import { useHasFailedForLong } from '@/core/reading/useHasFailedForLong';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateBasketTotalPrice, hasZeroOrNullPrices } from '@/modules/orders/basket/prices';
import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { FastResponseFooter } from '../../components/FastResponseBanner';
import { IconButton } from '../../components/IconButton';
import { pricesPendingMessage, TotalCost } from '../../components/TotalCost';
import { openPharmacyLanding } from '../../openBasket';
import { addMoreModal } from './AddMoreModal';
import { ItemsNotInBasketYet } from './ItemsNotInBasketYet';
import { createMissingPrescriptionRows } from './Section__MissingPrescription';
import { createNonPrescriptionRows } from './Section__NonPrescription';
import { createPrescriptionRows } from './Section__WithPrescription';
import type { BasketRow } from './sectionParts';
import { getItemsMissingPrescription, getOverTheCounterItems, minLoadingMs, useBasket } from './useBasket';
import { useBasketScroll } from './useBasketScroll';

/**
 * Flattens the sections in a fixed order: items missing a prescription, then the prescriptions in
 * basket order, then over-the-counter items. An empty first or last group adds no rows.
 */
function createRows(basket: BasketRecord): BasketRow[] {
  const itemsMissingPrescription = getItemsMissingPrescription(basket);
  const overTheCounterItems = getOverTheCounterItems(basket);
  const isPrescriptionMissing = itemsMissingPrescription.length > 0;
  const hasOverTheCounterItems = overTheCounterItems.length > 0;
  // Each of the two optional groups counts as one section, however many items it has. Two
  // prescriptions plus 3 items missing a prescription give 2 + 1 + 0 = 3, so `isOnlySection` is
  // false. One prescription alone gives 1 + 0 + 0 = 1, so it is true.
  const sectionCount = basket.prescriptions.length + Number(isPrescriptionMissing) + Number(hasOverTheCounterItems);
  const isOnlySection = sectionCount === 1;

  // `sectionIndex` is the position within `basket.prescriptions`, not on the screen: the first
  // prescription has index 0 even when the section for missing prescriptions stands above it.
  const prescriptionRows = basket.prescriptions.flatMap((prescription, sectionIndex) =>
    createPrescriptionRows({ prescription, sectionIndex, isOnlySection }),
  );
  return [
    ...(isPrescriptionMissing ? createMissingPrescriptionRows(itemsMissingPrescription, isOnlySection) : []),
    ...prescriptionRows,
    ...(hasOverTheCounterItems ? createNonPrescriptionRows(overTheCounterItems, isOnlySection) : []),
  ];
}

const getRowKey = ({ key }: BasketRow) => key;

/** The list reuses a row's components for other rows. The key resets their state, such as an unsaved quantity. */
const renderRow = ({ item: row }: { item: BasketRow }) => <Fragment key={row.key}>{row.element}</Fragment>;

export function Screen__Basket({ route: { params } }: ScreenProps<'Pharmacy/Basket'>) {
  const modals = useModalController();
  const { basket, isEmpty, canShowBasket, isReady, hasFailed, isRefetching, refetch, checkOut, isCheckingOut } =
    useBasket(params);
  // Unlike `hasFailed`, which decides nothing here directly, this value controls the note above
  // the list, so the basket stays visible under it.
  const isStale = useHasFailedForLong(hasFailed);
  // Rows are rebuilt only when the basket object changes. Other renders, such as one for
  // `isCheckingOut`, hand the list the same array.
  const rows = useMemo(() => createRows(basket), [basket]);
  // Relies on a prescription's section having a row whose key is the plain prescription ID.
  // Without a param, or if that prescription isn't in the basket, the index is -1, and the scroll
  // hook has to cope with that.
  const targetIndex = rows.findIndex(({ key }) => key === params?.prescriptionID);
  // The hook connects separate parts of the screen: `listProps` go to the list, `onBottomLayout`
  // reports the footer's layout, `spacerHeight` sizes the empty view after the last row, and
  // `isBannerExpanded` controls the footer. Leaving one unconnected breaks the interplay.
  const { listProps, onBottomLayout, spacerHeight, isBannerExpanded } = useBasketScroll(targetIndex);

  const title = (
    <Text role="heading" aria-level={1} xClass="Title1" style={styles.title}>
      My Order
    </Text>
  );
  // Checkout is disabled during a refetch, because the basket on screen may be about to change.
  const bottom = (
    <FastResponseFooter expand={isBannerExpanded} onLayout={onBottomLayout}>
      {SHOULD_SHOW_SUBTOTAL && <Subtotal basket={basket} />}
      <BottomButton
        onlyPrimary
        primaryTitle="Continue to Customer Information"
        primaryDisabled={isRefetching}
        isPrimaryLoading={isCheckingOut}
        onPressPrimary={checkOut}
      />
    </FastResponseFooter>
  );
  const staleNote = (
    <View style={styles.staleNote}>
      <LoadErrorLine contentName="Some of your items" onRetry={refetch} isRetrying={isRefetching} />
    </View>
  );

  const renderContent = () => {
    // This check comes before the one for emptiness, so a basket that can't be shown is never
    // presented as an empty one. `hasFailed` is passed as a constant here, so this branch always
    // asks for the error form.
    if (!canShowBasket) {
      return <LoadingOrError contentName="Your basket" hasFailed onRetry={refetch} isRetrying={isRefetching} />;
    }
    if (isEmpty) return <BasketEmptyState isRefetching={isRefetching} />;
    return (
      <FlashList
        {...listProps}
        data={rows}
        keyExtractor={getRowKey}
        renderItem={renderRow}
        maintainVisibleContentPosition={{ disabled: true }}
        // Render the first rows together. By default, the list would render and measure them two at a time.
        overrideProps={{ initialDrawBatchSize: 10 }}
        ListHeaderComponent={isStale ? staleNote : undefined}
        ListFooterComponent={<View style={{ height: spacerHeight }} />}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={refetch} />}
      />
    );
  };

  // An empty basket gets no footer, and so no checkout button. `ItemsNotInBasketYet` follows
  // `canShowBasket` rather than `isEmpty`, so a first item still on its way is visible above the
  // empty state.
  return (
    <PlainScreen
      topBarType="default"
      topBarContent={title}
      tail={<IconButton icon={Plus} title="Add More" onPress={() => modals.push(addMoreModal)} />}
      adjustRightSide={false}
      ready={isReady}
      minLoadingTime={minLoadingMs}
      disableScroll
      lastComponent={isEmpty ? undefined : bottom}
    >
      {canShowBasket && <ItemsNotInBasketYet />}
      {renderContent()}
    </PlainScreen>
  );
}

function Subtotal({ basket }: { basket: BasketRecord }) {
  // Collects the non-prescription items and the items of each prescription as separate lists. One
  // zero or null price in any of them is enough to switch the subtitle and turn on the disclaimer,
  // while the calculated total is still shown.
  const itemLists = [basket.nonprescription, ...basket.prescriptions.map(({ items }) => items)];
  const hasMissingPrices = itemLists.some((items) => hasZeroOrNullPrices(items));
  const subtitle = hasMissingPrices
    ? pricesPendingMessage
    : 'Order will be finalized once our pharmacists reviewed your inquiry.';
  return (
    <View style={styles.subtotal}>
      <TotalCost
        title="Subtotal"
        subtitle={subtitle}
        hasDisclaimer={hasMissingPrices}
        price={calculateBasketTotalPrice(basket)}
      />
    </View>
  );
}

/**
 * Has two forms: a spinner while the basket is being fetched again, and otherwise the message with
 * a button that leads to the pharmacy landing.
 */
function BasketEmptyState({ isRefetching }: { isRefetching: boolean }) {
  const navigation = useNavigation();
  // The stored basket can be outdated, so wait for the request before saying that the basket is empty.
  if (isRefetching) {
    return (
      <View style={styles.emptyState}>
        <ActivityIndicator />
      </View>
    );
  }
  return (
    <View style={styles.emptyState}>
      <LineIllustration drawing={Basket} badge={Pill} size={130} />
      <Text xClass={['Paragraph1', 'gray400']}>Your basket is empty</Text>
      <IconButton icon={Plus} title="Add to Basket" onPress={() => openPharmacyLanding(navigation)} />
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves space for the button "Add More" on a small phone.
  title: { marginRight: 56 },
  emptyState: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
  staleNote: { paddingHorizontal: 20, paddingVertical: 12 },
  subtotal: { backgroundColor: Theme.Colors.brand.translucentBlue },
});
