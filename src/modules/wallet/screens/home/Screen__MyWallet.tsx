import { useNavigation } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { WhenLoaded } from '@/components/widgets/notes/LoadingOrError';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { WalletCouponItem } from '../../cards/CouponItem';
import { GiftCardItem } from '../../cards/GiftCardItem';
import { LoyaltyPointsOverviewCard } from '../../cards/LoyaltyPointsOverviewCard';
import { RewardsItem } from '../../cards/RewardsItem';
import { WalletEmptyState } from '../../cards/WalletEmptyState';
import { MyWalletMenu, MyWalletMenuStates, WalletEmptyTexts } from '../../constants';
import { ScreenNames } from '../../routeNames';
import type { WalletRedeemable } from '../../schemas';
import { RedeemableManualInput } from '../../selector/RedeemableManualInput';
import { useMyWallet } from './useMyWallet';

type MyWallet = ReturnType<typeof useMyWallet>;

export function Screen__MyWallet({ route }: ScreenProps<typeof ScreenNames.MyWallet>) {
  const wallet = useMyWallet(route.params);
  // The screen places its snackbars above this area, so the area must exist even if it is empty.
  const emptyBottomArea = <View />;
  return (
    <PlainScreen ready disableScroll title="My Wallet" topBarType="default" lastComponent={emptyBottomArea}>
      <TabMenu menus={MyWalletMenu} selectedID={wallet.section} onPress={({ id }) => wallet.selectSection(id)} />
      <WalletSectionContent key={wallet.section} {...wallet} />
    </PlainScreen>
  );
}

const listSections = {
  GiftCards: {
    title: 'My Gift Cards',
    itemsName: 'gift cards',
    placeholder: 'Enter your code to redeem gift card',
    fullListScreen: ScreenNames.GiftCardsAll,
  },
  Coupons: {
    title: 'My Coupons',
    itemsName: 'coupons',
    placeholder: 'Enter code to add a coupon',
    fullListScreen: ScreenNames.CouponsAll,
  },
};

function WalletSectionContent({ section, list, previewItems, rewards, onAddCode, isAdding }: MyWallet) {
  const navigation = useNavigation();
  if (section === MyWalletMenuStates.Rewards) {
    return (
      <PreviewList
        topContent={<LoyaltyPointsOverviewCard />}
        title="My Rewards"
        itemsName="redeemable rewards"
        items={rewards.rewardItems}
        query={rewards}
        renderItem={(reward) => <RewardsItem {...reward} />}
      />
    );
  }
  if (!list || section === MyWalletMenuStates.Packages) {
    return <WalletEmptyState fullScreen text={WalletEmptyTexts[section]} />;
  }

  const { title, itemsName, placeholder, fullListScreen } = listSections[section];
  const renderItem = (item: WalletRedeemable) =>
    section === MyWalletMenuStates.Coupons ? (
      <WalletCouponItem coupon={item} onPress={list.openDetail} />
    ) : (
      <GiftCardItem giftCardData={item} onPress={list.openDetail} />
    );
  return (
    <PreviewList
      topContent={<RedeemableManualInput placeholder={placeholder} onVoucherInput={onAddCode} />}
      title={title}
      itemsName={itemsName}
      items={previewItems}
      query={list}
      renderItem={renderItem}
      refreshing={list.isBusy || isAdding}
      onRefresh={list.refresh}
      onViewAll={() => navigation.navigate(fullListScreen)}
    />
  );
}

type PreviewListProps<Item> = {
  /** Doesn't scroll with the list. */
  topContent: ReactElement;
  title: string;
  /** A plural such as "coupons", for the texts of an empty list. */
  itemsName: string;
  items: Item[];
  query: { isLoaded: boolean; hasFailed: boolean; refresh: () => void };
  renderItem: (item: Item) => ReactElement;
  refreshing?: boolean;
  onRefresh?: () => void;
  onViewAll?: () => void;
};

function PreviewList<Item extends { redeem_code: string }>(props: PreviewListProps<Item>) {
  const { topContent, title, itemsName, items, query, renderItem, refreshing = false, onRefresh, onViewAll } = props;
  const header = (
    <View style={styles.header}>
      <Text role="heading" xClass="Title1">
        {title}
      </Text>
      {onViewAll && <Button xClass="btn004Unselected" title="View All" onPress={onViewAll} />}
    </View>
  );
  const emptyList = (
    <WhenLoaded contentName={`Your ${itemsName}`} query={query} hideSpinner={refreshing}>
      <WalletEmptyState text={`You don't have any ${itemsName} yet.`} />
    </WhenLoaded>
  );
  return (
    <>
      <View style={styles.topContent}>{topContent}</View>
      <FlatList
        tabIndex={0}
        data={items}
        keyExtractor={({ redeem_code }) => redeem_code}
        renderItem={({ item }) => renderItem(item)}
        contentContainerStyle={styles.list}
        ListHeaderComponent={header}
        ListEmptyComponent={emptyList}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  topContent: { padding: 20, zIndex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  list: { gap: 16, paddingHorizontal: 20, paddingBottom: 20 },
});
