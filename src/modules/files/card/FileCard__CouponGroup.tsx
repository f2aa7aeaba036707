/*
 * Renders a centred column of small coupons, each with a label and possibly an image, followed by
 * any children. The content is either a plain string, which becomes a single item, or a list of
 * coupons, which are mapped one by one to a label and an image. The image rule is exported
 * separately and accepts one coupon, a list or nothing.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { partnerImages } from '@/modules/orders/partners/logos';
import { type CouponImage, ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';
import { hasTryIt, isSaxenda } from '@/modules/wallet/programmes/programmeChecks';

type Props = {
  couponContent: ProgrammeCoupon[] | string;
  icon?: CouponImage;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Returns the image for a coupon or a group of coupons. Only the coupons of some programmes have an image. */
export function getFinalIcon(
  couponOrCoupons?: ProgrammeCoupon | ProgrammeCoupon[],
  { icon }: Pick<Props, 'icon'> = {},
): CouponImage | undefined {
  // Brings all inputs into list form: nothing becomes `[]`, one coupon becomes `[coupon]`, and a
  // list stays as it is.
  const coupons = [couponOrCoupons ?? []].flat();
  const saxendaCoupon = coupons.find(({ programid }) => isSaxenda(programid));
  // This check comes first, so the coupon's own image wins even if the caller passes an `icon`.
  if (saxendaCoupon) return { uri: saxendaCoupon.couponimageurl };
  if (hasTryIt(coupons)) return icon ?? partnerImages.tryit;
  return undefined;
}

function createCouponItems(couponContent: Props['couponContent'], icon?: CouponImage) {
  // A plain string gets `icon` directly. For real coupons, `icon` is only a candidate that
  // `getFinalIcon` may ignore.
  if (typeof couponContent === 'string') return [{ name: couponContent, image: icon }];
  return couponContent.map((coupon) => ({
    name: coupon.shortname || coupon.name,
    image: getFinalIcon(coupon, { icon }),
  }));
}

export function FileCard__CouponGroup({ couponContent, icon, containerStyle, children }: Props) {
  const couponItems = createCouponItems(couponContent, icon);
  return (
    <View style={[styles.group, containerStyle]}>
      {couponItems.map(({ name, image }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a coupon may have no id
        <ServiceCoupon key={index} small imgSource={image} customStyle={styles.coupon}>
          <Text xClass={['Body5', 'textCenter']}>{name}</Text>
        </ServiceCoupon>
      ))}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { alignItems: 'center', paddingVertical: 10 },
  coupon: { marginVertical: 5 },
});
