import { useNavigation } from '@react-navigation/native';
import { memo, useCallback, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { partnerImages } from '@/modules/orders/partners/logos';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { CloudFilesTypes, getFileKind } from '../kinds';
import { labOffer } from '../ordering/labOffer';
import { shownCoupons } from './cardCoupons';
import { FileCard__BottomButtons } from './FileCard__BottomButtons';
import { FileCard__CouponGroup } from './FileCard__CouponGroup';
import { InfoBlockFile } from './InfoBlockFile';
import { paramsPayload } from './paramsPayload';
import type { DrawnCard, FileCardProps } from './types';

/** A file in a list. A press opens it in its viewer. */
export function FileCardV3(card: FileCardProps) {
  const latest = useRef(card);
  useLayoutEffect(() => {
    latest.current = card;
  });
  const current = useCallback(() => latest.current, []);
  return <Card card={card} current={current} />;
}

/** A list may hand a card another file, so the ids count as well; and a file may have come in before its doctor is known. */
function fingerprint({ uploadid, orderid, labresultid, uri, coupons, doctorName }: FileCardProps) {
  const offers = coupons?.map((one) => [one.shortname || one.name, one.status]);
  return JSON.stringify([uploadid, orderid, labresultid, uri, offers, !!doctorName]);
}

const Card = memo(
  function Card({ card, current }: DrawnCard) {
    const navigation = useNavigation();
    const open = () => {
      const params = paramsPayload(current());
      if (!current().uploadid || current().viewDisabled) return;
      const viewer = params.cloudFileType === CloudFilesTypes.educ ? 'FileViewerEducMaterial' : 'FileViewer';
      navigation.navigate(ScreenNames[viewer], params, { pop: true, merge: true });
    };
    const view = card.viewDisabled ? undefined : open;
    return card.type === 'small' ? <SmallCard card={card} view={view} /> : <FullCard {...{ card, current, view }} />;
  },
  (before, { card }) => !card.shouldAlwaysUpdate && fingerprint(before.card) === fingerprint(card),
);

type Viewable = { view?: () => void };

const SmallCard = ({ card, view }: Pick<DrawnCard, 'card'> & Viewable) => (
  <ShadowPanel onPress={view} style={[styles.small, card.cardStyle]}>
    <View style={card.infoBlockContainerStyle}>
      <InfoBlockFile
        {...card}
        uri={undefined}
        doctorName={undefined}
        iconContainerStyle={card.infoBlockIconContainerStyle}
        fileNameTextStyle={card.infoBlockFileNameTextStyle}
        fileNameNumberOfLines={card.infoBlockFileNameNumberOfLines}
      />
    </View>
  </ShadowPanel>
);

function FullCard({ card, current, view }: DrawnCard & Viewable) {
  const author = card.cloudFileType === CloudFilesTypes.educ && card.author;
  return (
    <ShadowPanel {...pressableGroupProps} onPress={view} style={styles.full}>
      <Touchable onPress={view} style={styles.info}>
        <InfoBlockFile
          {...card}
          received={card.received || card.datereceived}
          extraNode={author ? <Text xClass={['Body3', 'gray400']}>By {author}</Text> : null}
        />
      </Touchable>
      <Coupons {...card} />
      {card.children ? <View style={styles.children}>{card.children}</View> : null}
      <FileCard__BottomButtons card={card} current={current} />
    </ShadowPanel>
  );
}

function Coupons(card: FileCardProps) {
  const coupons = shownCoupons(card);
  if (coupons.length) return <FileCard__CouponGroup couponContent={coupons} containerStyle={styles.coupons} />;
  if (getFileKind(card.pagetype).orders === 'tests' && !card.hideCoupons) {
    const { title } = labOffer(State_FeatureFlags.app_vxhpexpress);
    return <FileCard__CouponGroup couponContent={title} icon={partnerImages.variro} containerStyle={styles.coupons} />;
  }
  return card.showDetailsSpacer !== false && <View style={styles.gap} />;
}

const styles = StyleSheet.create({
  small: { width: '100%', height: 48, justifyContent: 'center', paddingHorizontal: 6 },
  full: { width: '100%' },
  info: { paddingTop: 20, paddingHorizontal: 15 },
  coupons: { paddingHorizontal: 10 },
  gap: { height: 20 },
  children: { paddingHorizontal: 15, paddingBottom: 20 },
});
