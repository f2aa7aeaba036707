import { useNavigation } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { EmptyList } from '@/components/widgets/notes/LoadingOrError';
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
import { RedeemableManualInput } from '../../selector/RedeemableManualInput';
import { useMyWallet } from './useMyWallet';

type MyWallet = ReturnType<typeof useMyWallet>;

export function Screen__MyWallet({ route }: ScreenProps<typeof ScreenNames.MyWallet>) {
  const wallet = useMyWallet(route.params);
  return (
    <PlainScreen ready disableScroll title="My Wallet" topBarType="default" lastComponent={<View />}>
      <TabMenu menus={MyWalletMenu} selectedID={wallet.section} onPress={({ id }) => wallet.selectSection(id)} />
      <Section key={wallet.section} {...wallet} />
    </PlainScreen>
  );
}

const sectionOptions = {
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

function Section({ section, list, previewItems, rewards, onAddCode, isAdding }: MyWallet) {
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

  const { title, itemsName, placeholder, fullListScreen } = sectionOptions[section];
  return (
    <PreviewList
      topContent={<RedeemableManualInput placeholder={placeholder} onVoucherInput={onAddCode} />}
      title={title}
      itemsName={itemsName}
      items={previewItems}
      query={list}
      renderItem={(item) =>
        section === MyWalletMenuStates.Coupons ? (
          <WalletCouponItem coupon={item} onPress={list.openDetail} />
        ) : (
          <GiftCardItem giftCardData={item} onPress={list.openDetail} />
        )
      }
      refreshing={list.isBusy || isAdding}
      onRefresh={list.refresh}
      onViewAll={() => navigation.navigate(fullListScreen)}
    />
  );
}

type PreviewListProps<Item> = {
  /** Stays above the list while it scrolls. */
  topContent: ReactElement;
  title: string;
  /** Plural noun for the empty and error texts. */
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
        ListEmptyComponent={
          <EmptyList contentName={`Your ${itemsName}`} query={query} hideSpinner={refreshing}>
            <WalletEmptyState text={`You don't have any ${itemsName} yet.`} />
          </EmptyList>
        }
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
