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
import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateBasketTotalPrice, hasZeroOrNullPrices } from '@/modules/orders/basket/prices';
import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { FastResponseFooter } from '../../components/FastResponseBanner';
import { IconButton } from '../../components/IconButton';
import { pricesPendingMessage, TotalCost } from '../../components/TotalCost';
import { openLanding } from '../../openBasket';
import { addMoreModal } from './AddMoreModal';
import { AwaitedItems } from './AwaitedItems';
import { missingPrescriptionRows } from './Section__MissingPrescription';
import { nonPrescriptionRows } from './Section__NonPrescription';
import { withPrescriptionRows } from './Section__WithPrescription';
import type { Row } from './sectionFrame';
import { pause, splitByNeed, useBasket } from './useBasket';
import { useBasketScroll } from './useBasketScroll';

function rowsOfBasket(basket: BasketRecord): Row[] {
  const { missing, others } = splitByNeed(basket);
  const onlySection = basket.prescriptions.length + Math.sign(missing.length) + Math.sign(others.length) === 1;
  return [
    ...(missing.length ? missingPrescriptionRows(missing, onlySection) : []),
    ...basket.prescriptions.flatMap((sectionInfo, sectionIndex) =>
      withPrescriptionRows({ sectionInfo, sectionIndex, onlySection }),
    ),
    ...(others.length ? nonPrescriptionRows(others, onlySection) : []),
  ];
}

const keyOf = ({ key }: Row) => key;
// The list uses a cell again for another row, which must not inherit a waiting quantity.
const draw = ({ item }: { item: Row }) => <Fragment key={item.key}>{item.element}</Fragment>;
const fromTheTop = { disabled: true };
// Otherwise the first screenful is drawn and measured two rows at a time.
const inOneGo = { initialDrawBatchSize: 10 };

export function Screen__Basket({ route: { params } }: ScreenProps<'Pharmacy/Basket'>) {
  const modals = useModalController();
  const { basket, isEmpty, isKnown, isReady, hasFailed, isRefetching, refetch, checkOut, isCheckingOut } =
    useBasket(params);
  const hasLasted = useDebouncedFailure(hasFailed);
  const rows = useMemo(() => rowsOfBasket(basket), [basket]);
  const scroll = useBasketScroll(rows.findIndex(({ key }) => key === params?.prescriptionID));

  const bottom = !isEmpty && (
    <FastResponseFooter expand={scroll.expandsBanner} onLayout={scroll.onBottomLayout}>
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

  const sections = (
    <FlashList
      {...scroll.listProps}
      data={rows}
      keyExtractor={keyOf}
      renderItem={draw}
      maintainVisibleContentPosition={fromTheTop}
      overrideProps={inOneGo}
      ListHeaderComponent={
        hasLasted ? (
          <View style={styles.note}>
            <LoadErrorLine contentName="Some of your items" onRetry={refetch} isRetrying={isRefetching} />
          </View>
        ) : undefined
      }
      ListFooterComponent={<View style={{ height: scroll.spacerHeight }} />}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={refetch} />}
    />
  );

  const failure = <LoadingOrError contentName="Your basket" hasFailed onRetry={refetch} isRetrying={isRefetching} />;

  return (
    <PlainScreen
      topBarType="default"
      topBarContent={
        <Text role="heading" aria-level={1} xClass="Title1" style={styles.title}>
          My Order
        </Text>
      }
      tail={<IconButton icon={Plus} title="Add More" onPress={() => modals.push(addMoreModal)} />}
      adjustRightSide={false}
      ready={isReady}
      minLoadingTime={pause}
      disableScroll
      lastComponent={bottom || undefined}
    >
      {isKnown && <AwaitedItems />}
      {!isKnown ? failure : isEmpty ? <BasketEmptyState isRefetching={isRefetching} /> : sections}
    </PlainScreen>
  );
}

function Subtotal({ basket }: { basket: BasketRecord }) {
  const lists = [basket.nonprescription, ...basket.prescriptions.map(({ items }) => items)];
  const hasDisclaimer = lists.some((items) => hasZeroOrNullPrices(items));
  const subtitle = hasDisclaimer
    ? pricesPendingMessage
    : 'Order will be finalized once our pharmacists reviewed your inquiry.';
  return (
    <View style={styles.subtotal}>
      <TotalCost title="Subtotal" price={calculateBasketTotalPrice(basket)} {...{ subtitle, hasDisclaimer }} />
    </View>
  );
}

function BasketEmptyState({ isRefetching }: { isRefetching: boolean }) {
  const navigation = useNavigation();
  // What has just been added may come with the answer.
  if (isRefetching) {
    return (
      <View style={styles.middle}>
        <ActivityIndicator />
      </View>
    );
  }
  return (
    <View style={styles.middle}>
      <LineIllustration drawing={Basket} badge={Pill} size={130} />
      <Text xClass={['Paragraph1', 'gray400']}>Your basket is empty</Text>
      <IconButton icon={Plus} title="Add to Basket" onPress={() => openLanding(navigation)} />
    </View>
  );
}

const styles = StyleSheet.create({
  // Keeps clear of the wide button on a small phone.
  title: { marginRight: 56 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
  note: { paddingHorizontal: 20, paddingVertical: 12 },
  subtotal: { backgroundColor: Theme.Colors.brand.translucentBlue },
});
