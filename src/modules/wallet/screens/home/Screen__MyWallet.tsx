import { useNavigation } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { EmptyList } from '@/components/widgets/notes/NotLoaded';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { WalletCoupon } from '../../cards/CouponItem';
import { GiftCardItem } from '../../cards/GiftCardItem';
import { LoyaltyPointsOverviewCard } from '../../cards/LoyaltyPointsOverviewCard';
import { RewardsItem } from '../../cards/RewardsItem';
import { WalletEmptyState } from '../../cards/WalletEmptyState';
import { MyWalletMenu, MyWalletMenuStates, WalletEmptyTexts } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { RedeemableManualInput } from '../../selector/RedeemableManualInput';
import { useMyWallet } from './useMyWallet';

type Wallet = ReturnType<typeof useMyWallet>;

export function Screen__MyWallet({ route }: ScreenProps<typeof ScreenNames.MyWallet>) {
  const wallet = useMyWallet(route.params);
  return (
    <PlainScreen ready disableScroll title="My Wallet" topBarType="default" lastComponent={<View />}>
      <TabMenu menus={MyWalletMenu} selectedID={wallet.section} onPress={({ id }) => wallet.select(id)} />
      <Section key={wallet.section} {...wallet} />
    </PlainScreen>
  );
}

const sections = {
  GiftCards: {
    title: 'My Gift Cards',
    things: 'gift cards',
    placeholder: 'Enter your code to redeem gift card',
    fullList: ScreenNames.GiftCardsAll,
  },
  Coupons: {
    title: 'My Coupons',
    things: 'coupons',
    placeholder: 'Enter code to add a coupon',
    fullList: ScreenNames.CouponsAll,
  },
};

function Section({ section, list, preview, rewards, onAddCode, isAdding }: Wallet) {
  const navigation = useNavigation();
  if (section === MyWalletMenuStates.Rewards) {
    return (
      <Preview
        entry={<LoyaltyPointsOverviewCard />}
        title="My Rewards"
        things="redeemable rewards"
        items={rewards.rewardItems}
        source={rewards}
        draw={(reward) => <RewardsItem {...reward} />}
      />
    );
  }
  if (!list || section === MyWalletMenuStates.Packages) {
    return <WalletEmptyState fullScreen text={WalletEmptyTexts[section]} />;
  }

  const { title, things, placeholder, fullList } = sections[section];
  return (
    <Preview
      {...{ title, things }}
      entry={<RedeemableManualInput placeholder={placeholder} onVoucherInput={onAddCode} />}
      items={preview}
      source={list}
      draw={(item) =>
        section === MyWalletMenuStates.Coupons ? (
          <WalletCoupon coupon={item} onPress={list.open} />
        ) : (
          <GiftCardItem giftCardData={item} onPress={list.open} />
        )
      }
      refreshing={list.isBusy || isAdding}
      onRefresh={list.refresh}
      onViewAll={() => navigation.navigate(fullList)}
    />
  );
}

type PreviewProps<Item> = {
  entry: ReactElement;
  title: string;
  things: string;
  items: Item[];
  source: { isKnown: boolean; hasFailed: boolean; refresh: () => void };
  draw: (item: Item) => ReactElement;
  refreshing?: boolean;
  onRefresh?: () => void;
  onViewAll?: () => void;
};

function Preview<Item extends { redeem_code: string }>(props: PreviewProps<Item>) {
  const { entry, title, things, items, source, draw, refreshing = false, onRefresh, onViewAll } = props;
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
      <View style={styles.entry}>{entry}</View>
      <FlatList
        tabIndex={0}
        data={items}
        keyExtractor={({ redeem_code }) => redeem_code}
        renderItem={({ item }) => draw(item)}
        contentContainerStyle={styles.list}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <EmptyList what={`Your ${things}`} reading={source} hideSpinner={refreshing}>
            <WalletEmptyState text={`You don't have any ${things} yet.`} />
          </EmptyList>
        }
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  entry: { padding: 20, zIndex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  list: { gap: 16, paddingHorizontal: 20, paddingBottom: 20 },
});
