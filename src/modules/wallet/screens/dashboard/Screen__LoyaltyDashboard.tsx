/*
 * Shows the patient's loyalty points and lets them claim points or open the prescription behind a
 * purchase. `useDashboard` joins the data from `useLoyaltyPoints` with the two actions, and the
 * screen passes these actions to each list item, which calls them with its id. The claim button at
 * the bottom uses the same claim action without an id. The card at the top leads to the rewards in
 * the wallet.
 */
import { useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { FlashList } from '@/components/layout/FlashList';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { showMessage } from '@/core/snackbar/showMessage';
import { CloudFilesTypes } from '@/modules/files/kinds';
import { ScreenNames as ViewerScreens } from '@/modules/viewers/routeNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { WalletEmptyState } from '../../cards/WalletEmptyState';
import { WalletIcon } from '../../cards/WalletIcon';
import { AnimatedSnackbar } from '../../components/AnimatedSnackbar';
import { MyWalletMenuStates } from '../../constants';
import { getUploadId } from '../../loyalty/getUploadId';
import { useLoyaltyPoints } from '../../loyalty/useLoyaltyPoints';
import { ScreenNames } from '../../routeNames';
import { LoyaltyPointsItem } from './LoyaltyPointsItem';

const successMessage = { type: 'success', message: 'Points successfully claimed.' };
const errorMessage = { type: 'error', message: 'Failed to claim points.' };

/**
 * Keeps the actions apart from the layout. `forceRefresh` asks for new points when the dashboard
 * opens, rather than relying on those already loaded.
 */
function useDashboard() {
  const navigation = useNavigation();
  const loyalty = useLoyaltyPoints({ forceRefresh: true });

  /** Without an id, claims all pending points. */
  const [claimPoints] = useAsyncAction(async (id?: string) => {
    // The presence of an id selects the call: `claimPoints('7')` claims one purchase, and
    // `claimPoints()` claims everything that is pending. A falsy response counts as a failure and
    // selects the error message.
    const response = id ? await loyalty.onClaim(id) : await loyalty.onClaimAll();
    const message = response ? successMessage : errorMessage;
    showMessage({ ...message, component: AnimatedSnackbar });
  });
  /** Opens the prescription whose medicines earned the points. */
  const [openPrescription] = useAsyncAction(async (id: string) => {
    // The list item passes only its id, so the purchase is looked up again here. It can be
    // `undefined`, hence the optional access below.
    const purchase = loyalty.pointsObj.get(id);
    const response = await loyalty.onGetSignedPrescription(purchase?.prescriptioncode ?? '');
    const url = response?.signedurl;
    // The patient may have left the dashboard during the request. Without the focus check, the
    // viewer would open on top of whatever they are looking at now. Without a URL there is nothing
    // to open.
    if (!url || !navigation.isFocused()) return;
    navigation.navigate(ViewerScreens.FileViewer, {
      cloudFileType: CloudFilesTypes.prescription,
      uploadid: getUploadId(url),
      url,
      loyaltyPoints: purchase,
      orderid: '',
    });
  });
  return { loyalty, claimPoints, openPrescription };
}

export function Screen__LoyaltyDashboard() {
  const { loyalty, claimPoints, openPrescription } = useDashboard();
  const { pointItems, refresh, refreshing, isLoading, hasFailed } = loyalty;
  // Controls the button and the extra space at the end of the list. The button wraps `claimPoints`
  // in an arrow function, because otherwise the press event would arrive as the id and a single
  // claim would be attempted.
  const canClaim = loyalty.unclaimedPoints > 0;
  // The screen places its snackbars above this area, so the area must exist even if it is empty.
  const bottomArea = (
    <View style={canClaim && styles.claimAll}>
      {canClaim && (
        <Button
          xClass={['flexGrow', 'titleCase']}
          title={`Claim All ${loyalty.formattedUnclaimedPoints} Points`}
          onPress={() => claimPoints()}
        />
      )}
    </View>
  );
  // The error line appears only above existing items, to say that they may be out of date. If
  // there are no items, `emptyList` reports the failure instead, so the two messages never appear
  // together.
  const header = (
    <View style={styles.header}>
      <LoyaltyPointsOverviewCard formattedPoints={loyalty.formattedPoints} />
      <Text role="heading" xClass="Title1">
        My Rewards Points
      </Text>
      {loyalty.isStale && pointItems.length > 0 && <LoadErrorLine contentName="Your latest points" onRetry={refresh} />}
    </View>
  );

  // The text about having no points is held back during a refresh and after a failure, because an
  // empty list doesn't yet prove that there are none. The spinner is hidden here since
  // `PlainScreen` already shows the loading state.
  const emptyList =
    refreshing || hasFailed ? (
      <LoadingOrError contentName="Your points" hasFailed={hasFailed} onRetry={refresh} hideSpinner />
    ) : (
      <WalletEmptyState text="The points that you earn will appear here." />
    );

  // `isLoading` takes precedence: if it is true, the loading state is an overlay, even during a
  // refresh. A refresh alone uses the inner one.
  return (
    <PlainScreen
      ready
      disableScroll
      title="Rewards Dashboard"
      topBarType="default"
      showLoading={refreshing || isLoading}
      loadingScreenType={isLoading ? 'overlay' : 'inner'}
      lastComponent={bottomArea}
    >
      <FlashList
        data={pointItems}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <View style={styles.item}>
            <LoyaltyPointsItem {...item} onPress={openPrescription} onClaim={claimPoints} />
          </View>
        )}
        ListHeaderComponent={header}
        ListEmptyComponent={emptyList}
        ListFooterComponent={canClaim ? <View style={styles.footer} /> : null}
        contentContainerStyle={styles.list}
        showsVerticalScrollIndicator={false}
        maintainVisibleContentPosition={{ disabled: true }}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => refresh()} />}
      />
    </PlainScreen>
  );
}

/**
 * `as const` makes this a tuple of two colours instead of a `string[]` of unknown length.
 */
const gradientColors = ['#6560D6', '#403D88'] as const;

function LoyaltyPointsOverviewCard({ formattedPoints }: { formattedPoints: string }) {
  const navigation = useNavigation();
  // With `pop`, navigation goes back to a wallet screen that is already in the stack instead of
  // adding a second one. `selectedID` opens it at the rewards.
  const openRewards = () =>
    navigation.navigate(ScreenNames.MyWallet, { selectedID: MyWalletMenuStates.Rewards }, { pop: true });
  return (
    <Touchable onPress={openRewards}>
      <LinearGradient colors={gradientColors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.card}>
        <Text xClass={['Title1', 'white']}>Rewards Points</Text>
        <Text xClass={['Title4', 'white']}>Exchange points for Gift Cards and Vouchers!</Text>
        <View style={styles.balance}>
          <View style={styles.coin}>
            <WalletIcon name="coin" size={46} />
          </View>
          <View>
            <Text xClass={['Headline3', 'white']}>{formattedPoints}</Text>
            <Text xClass={['Body1', 'white']}>Available Points</Text>
          </View>
        </View>
      </LinearGradient>
    </Touchable>
  );
}

/**
 * The radius of `coin` is half the icon's size of 46, which makes a circle. Below the last card
 * there are 16 + 20 = 36 points of space, or 76 with the `footer` that is added while points can
 * be claimed.
 */
const styles = StyleSheet.create({
  list: { paddingBottom: 20 },
  header: { gap: 20, padding: 20, paddingBottom: 16 },
  item: { paddingHorizontal: 20, paddingBottom: 16 },
  footer: { height: 40 },
  claimAll: { flexDirection: 'row', paddingHorizontal: 20, paddingVertical: 10 },
  card: { gap: 4, padding: 20, borderRadius: 20 },
  balance: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12 },
  coin: { borderRadius: 23, backgroundColor: 'white' },
});
