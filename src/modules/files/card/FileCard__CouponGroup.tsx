import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { partnerImages } from '@/modules/orders/partners/logos';
import { type CouponImage, ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';
import { hasTryIt, isSaxenda } from '@/modules/wallet/programmes/programmeChecks';

type Props = {
  couponContent: ProgrammeCoupon[] | string;
  icon?: CouponImage;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The picture of a coupon's programme, where it has one. */
export function getFinalIcon(given?: ProgrammeCoupon | ProgrammeCoupon[], { icon }: Pick<Props, 'icon'> = {}) {
  const coupons = [given ?? []].flat();
  const weight = coupons.find(({ programid }) => isSaxenda(programid));
  if (weight) return { uri: weight.couponimageurl };
  return hasTryIt(coupons) ? (icon ?? partnerImages.tryit) : undefined;
}

/** A small ticket for each coupon, or one for a text. */
export function FileCard__CouponGroup({ couponContent, icon, containerStyle, children }: Props) {
  const tickets =
    typeof couponContent === 'string'
      ? [{ image: icon, name: couponContent }]
      : couponContent.map((coupon) => ({
          image: getFinalIcon(coupon, { icon }),
          name: coupon.shortname || coupon.name,
        }));
  return (
    <View style={[styles.group, containerStyle]}>
      {tickets.map(({ image, name }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a coupon need not have an id
        <ServiceCoupon key={place} small imgSource={image} customStyle={styles.ticket}>
          <Text xClass={['Body5', 'textCenter']}>{name}</Text>
        </ServiceCoupon>
      ))}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { alignItems: 'center', paddingVertical: 10 },
  ticket: { marginVertical: 5 },
});
