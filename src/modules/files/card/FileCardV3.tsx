/*
 * Renders a file as a small row or as a full card with coupons and buttons, and opens the file on
 * a press. Long lists make renders costly, so the card is memoized on a short key of its visible
 * data instead of on all its props. The press handlers get around the outdated props by reading
 * the newest card through `getLatestCard`. That function must therefore be used in every handler,
 * while the markup uses `card`.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useCallback, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { partnerImages } from '@/modules/orders/partners/logos';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { CloudFilesTypes, PageTypes } from '../kinds';
import { getLabBookingTexts } from '../ordering/labBooking';
import { getVisibleCoupons } from './cardCoupons';
import { FileCard__BottomButtons } from './FileCard__BottomButtons';
import { FileCard__CouponGroup } from './FileCard__CouponGroup';
import { InfoBlockFile } from './InfoBlockFile';
import { paramsPayload } from './paramsPayload';
import type { CardPartProps, FileCardProps } from './types';

export function FileCardV3(card: FileCardProps) {
  // Some changes of `card` don't render `MemoizedCard` again, so its press handlers read the latest card from this ref.
  const latestCardRef = useRef(card);
  // Without a dependency list, this runs after each render of the outer component, also when
  // `MemoizedCard` skips its own. A layout effect updates the ref before the patient can press the
  // newly drawn card.
  useLayoutEffect(() => {
    latestCardRef.current = card;
  });
  // The function keeps its identity, which matters because `canSkipRender` doesn't compare it.
  const getLatestCard = useCallback(() => latestCardRef.current, []);
  return <MemoizedCard card={card} getLatestCard={getLatestCard} />;
}

/**
 * Without `shouldAlwaysUpdate`, a card only renders again if this key changes, for example because a list reuses the
 * card for another file.
 */
function createRenderKey({ uploadid, orderid, labresultid, uri, coupons, doctorName }: FileCardProps): string {
  // A coupon that changes from one status to another, or gets another name, changes the key. Its
  // other fields, such as the issue date, don't.
  const couponTexts = coupons?.map(({ shortname, name, status }) => [shortname || name, status]);
  // The doctor's name can arrive later than the file, and the card must then render again.
  const hasDoctorName = !!doctorName;
  // `JSON.stringify` writes undefined array items as null, so a missing id and a null id give the
  // same key. A change from one doctor's name to another keeps `hasDoctorName` true and causes no
  // render.
  return JSON.stringify([uploadid, orderid, labresultid, uri, couponTexts, hasDoctorName]);
}

/**
 * Returning true skips the render. A new visible prop must be added to the key, or its changes
 * won't appear unless the caller sets `shouldAlwaysUpdate`.
 */
function canSkipRender(previousProps: CardPartProps, newProps: CardPartProps): boolean {
  const { card: previousCard } = previousProps;
  const { card: newCard } = newProps;
  if (newCard.shouldAlwaysUpdate) return false;
  return createRenderKey(previousCard) === createRenderKey(newCard);
}

/**
 * The comparison only stops renders that come from the parent. Hooks inside the card, such as
 * those of the buttons, can still update their own part.
 */
const MemoizedCard = memo(function Card({ card, getLatestCard }: CardPartProps) {
  const navigation = useNavigation();
  const openViewer = () => {
    const latestCard = getLatestCard();
    // `viewDisabled` is checked again here, because it may have become true since the last render,
    // when `onPress` was chosen.
    if (!latestCard.uploadid || latestCard.viewDisabled) return;
    const params = paramsPayload(latestCard);
    const isMaterial = params.cloudFileType === CloudFilesTypes.educ;
    const routeName = isMaterial ? ScreenNames.FileViewerEducMaterial : ScreenNames.FileViewer;
    // With `pop`, the navigator goes back to a viewer that is already in the stack instead of
    // adding a second one.
    navigation.navigate(routeName, params, { pop: true, merge: true });
  };
  // An undefined handler leaves the card without a press action, while a file without an
  // `uploadid` keeps one that does nothing.
  const onPress = card.viewDisabled ? undefined : openViewer;
  if (card.type === 'small') return <SmallCard card={card} onPress={onPress} />;
  return <FullCard card={card} getLatestCard={getLatestCard} onPress={onPress} />;
}, canSkipRender);

type PressProps = { onPress?: () => void };

const SmallCard = ({ card, onPress }: { card: FileCardProps } & PressProps) => (
  <ShadowPanel onPress={onPress} style={[styles.smallCard, card.cardStyle]}>
    <View style={card.infoBlockContainerStyle}>
      <InfoBlockFile
        {...card}
        // A small card shows neither a cover image nor the doctor's name.
        uri={undefined}
        doctorName={undefined}
        iconContainerStyle={card.infoBlockIconContainerStyle}
        fileNameTextStyle={card.infoBlockFileNameTextStyle}
        fileNameNumberOfLines={card.infoBlockFileNameNumberOfLines}
      />
    </View>
  </ShadowPanel>
);

/**
 * The same `onPress` goes to the panel and to the inner element, so a touch anywhere on the card
 * and a screen reader both open the file.
 */
function FullCard({ card, getLatestCard, onPress }: CardPartProps & PressProps) {
  const materialAuthor = card.cloudFileType === CloudFilesTypes.educ && card.author;
  return (
    <ShadowPanel {...accessibleGroupProps} onPress={onPress} style={styles.fullCard}>
      {/* Screen readers and the keyboard skip the card, so they open the file with this element. */}
      <Touchable onPress={onPress} style={styles.info}>
        <InfoBlockFile
          {...card}
          received={card.received || card.datereceived}
          extraNode={materialAuthor ? <Text xClass={['Body3', 'gray400']}>By {materialAuthor}</Text> : null}
        />
      </Touchable>
      <CouponsOrSpacer {...card} />
      {card.children ? <View style={styles.children}>{card.children}</View> : null}
      <FileCard__BottomButtons card={card} getLatestCard={getLatestCard} />
    </ShadowPanel>
  );
}

/**
 * Fills the space between the file's details and the buttons. `hideCoupons` is checked first, so
 * it also removes the laboratory offer. After that, real coupons win over the offer, and the
 * spacer is what remains.
 */
function CouponsOrSpacer(card: FileCardProps) {
  const { hideCoupons, showDetailsSpacer = true } = card;
  const spacer = showDetailsSpacer ? <View style={styles.spacer} /> : null;
  if (hideCoupons) return spacer;

  // The filtered list decides, so a card whose coupons are all hidden is treated like a card
  // without coupons.
  const coupons = getVisibleCoupons(card);
  if (coupons.length) return <FileCard__CouponGroup couponContent={coupons} containerStyle={styles.coupons} />;

  const isLabRequest = card.pagetype === PageTypes.labtest;
  if (!isLabRequest) return spacer;
  // A lab request without coupons shows an offer of the partner laboratory, in the style of a coupon.
  const { title: offerName } = getLabBookingTexts({ isExpressLane: State_FeatureFlags.app_vxhpexpress });
  return (
    <FileCard__CouponGroup couponContent={offerName} icon={partnerImages.variro} containerStyle={styles.coupons} />
  );
}

const styles = StyleSheet.create({
  smallCard: { width: '100%', height: 48, justifyContent: 'center', paddingHorizontal: 6 },
  fullCard: { width: '100%' },
  info: { paddingTop: 20, paddingHorizontal: 15 },
  coupons: { paddingHorizontal: 10 },
  spacer: { height: 20 },
  children: { paddingHorizontal: 15, paddingBottom: 20 },
});
