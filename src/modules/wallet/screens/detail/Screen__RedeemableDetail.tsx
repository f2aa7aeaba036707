import { useNavigation, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton, type BottomButtonProps } from '@/components/bottom/BottomButton';
import { BulletRow } from '@/components/text/BulletRow';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useModalController } from '@/core/modalStack/contexts';
import { redirectToFindADoctorScreen } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';

import { CouponItem } from '../../cards/CouponItem';
import { RewardsItem } from '../../cards/RewardsItem';
import { WalletEmptyState } from '../../cards/WalletEmptyState';
import { GiftCardStatuses, MyWalletMenuStates, type RedeemableType, RedeemableTypes } from '../../constants';
import { useRedeemableRewards } from '../../loyalty/useRedeemableRewards';
import { ScreenNames } from '../../routeNames';
import { refundRequestModal } from './RefundRequest';
import { getTermsOfUseData, RedeemableTypeTitle, type Term } from './terms';

type Params = RouteParams[typeof ScreenNames.RedeemableDetail];

/** Shows a coupon, gift card or reward with its terms of use. */
export function Screen__RedeemableDetail({ route: { params } }: ScreenProps<typeof ScreenNames.RedeemableDetail>) {
  if (params.type === RedeemableTypes.Reward) return <RewardDetail {...params} />;
  return <WalletItemDetail {...params} />;
}

function RewardDetail({ type, redeemCode }: Params) {
  const navigation = useNavigation();
  const route = useRoute();
  const { rewardItems, isLoaded, hasFailed, refresh, onRedeem } = useRedeemableRewards({ forceRefresh: true });
  const [redeemReward, isRedeeming] = useAsyncAction(async () => {
    const walletAccount = await onRedeem(redeemCode);
    if (!walletAccount) return showError('Failed to redeem rewards.');
    showSuccess('Rewards redeemed successfully.', { fallbackToRoot: true });
    // Another screen, such as an incoming call, can cover this screen. Wait until that screen is closed.
    const isStillOpen = await waitUntilFocusedOrClosed(route);
    if (!isStillOpen) return;
    // The patient gets the reward as a gift card.
    navigation.navigate(ScreenNames.MyWallet, { selectedID: MyWalletMenuStates.GiftCards }, { pop: true });
  });
  usePreventLeaving(isRedeeming);

  if (!isLoaded) {
    return (
      <PlainScreen ready title={RedeemableTypeTitle[type]}>
        <LoadingOrError contentName="This reward" hasFailed={hasFailed} onRetry={refresh} />
      </PlainScreen>
    );
  }
  const reward = rewardItems.find(({ redeem_code }) => redeem_code === redeemCode);
  if (!reward) return <UnavailableScreen type={type} />;
  const redeemButton = {
    primaryTitle: 'Redeem',
    onPressPrimary: redeemReward,
    primaryDisabled: isRedeeming,
    isPrimaryLoading: isRedeeming,
  };
  return (
    <DetailScreen type={type} terms={getTermsOfUseData(type)} button={redeemButton}>
      <RewardsItem {...reward} disabled />
    </DetailScreen>
  );
}

function WalletItemDetail({ type, redeemCode }: Params) {
  const modals = useModalController();
  const isCoupon = type === RedeemableTypes.Coupon;
  const item = useAppSelector(({ Wallet }) => {
    const walletItems = isCoupon ? Wallet.coupons : Wallet.giftcards;
    return walletItems.find(({ redeem_code }) => redeem_code === redeemCode);
  });
  if (!item || item.status === GiftCardStatuses.Refunded) return <UnavailableScreen type={type} />;

  // Only the terms of refundable gift cards have a link that calls this function.
  const openRefundRequest = () => {
    const params = { amount: item.usage?.discount_fixed, code: redeemCode, paymentMethod: item.src_txn_scheme };
    modals.push(refundRequestModal, { params });
  };
  return (
    <DetailScreen
      type={type}
      terms={getTermsOfUseData(type, item)}
      onPressRefundLink={openRefundRequest}
      button={{ primaryTitle: isCoupon ? 'Redeem' : 'Book Now', onPressPrimary: redirectToFindADoctorScreen }}
    >
      <CouponItem
        disabled
        type={type}
        title={item.name}
        addedDate={isCoupon ? item.created_on : item.issued_on}
        expiryDate={item.match_criteria?.txn_validity_date_end}
      />
    </DetailScreen>
  );
}

function UnavailableScreen({ type }: { type: RedeemableType }) {
  const itemName = type === RedeemableTypes.Coupon ? 'coupon' : 'gift card';
  return (
    <PlainScreen ready title={RedeemableTypeTitle[type]}>
      <WalletEmptyState fullScreen text={`This ${itemName} is unavailable. Please try again.`} />
    </PlainScreen>
  );
}

type DetailScreenProps = {
  type: RedeemableType;
  terms: Term[];
  onPressRefundLink?: () => void;
  button: BottomButtonProps;
  children: ReactNode;
};

const DetailScreen = ({ type, terms, onPressRefundLink, button, children }: DetailScreenProps) => (
  <PlainScreen
    ready
    title={RedeemableTypeTitle[type]}
    lastComponentFloating={false}
    lastComponent={<BottomButton onlyPrimary {...button} />}
  >
    <View style={styles.page}>
      {children}
      <View style={styles.terms}>
        <Text role="heading" xClass="Title3">
          Terms of Use:
        </Text>
        {terms.map(({ title, description, refundLink }) => (
          <BulletRow key={title} fullWidth containerStyle={styles.term} bulletContainerStyle={styles.bullet}>
            <Text xClass="Body2">{title}</Text>
            <Text xClass={['Paragraph2', 'gray600']}>
              {description}
              {refundLink && (
                <Text role="link" xClass="Hyperlink3" style={styles.link} onPress={onPressRefundLink}>
                  {refundLink.label}
                </Text>
              )}
              {refundLink?.textAfter}
            </Text>
          </BulletRow>
        ))}
      </View>
    </View>
  </PlainScreen>
);

const { background, gray100 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
  // The default link colour has too little contrast on the grey background.
  link: { color: '#0B6CB8' },
  terms: { gap: 12, padding: 16, borderWidth: 1, borderRadius: 10, borderColor: gray100, backgroundColor: background },
  term: { gap: 8 },
  bullet: { height: 19 },
});
