import { memo, type ReactNode, useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DropShadow } from '@/components/layout/DropShadow';
import type { Logo } from '@/modules/orders/partners/logos';

import { CouponShape, type CouponShapeProps, CouponShapes } from './CouponShape';

/** A drawing that comes with the app, or a picture's address. */
export type CouponImage = Logo | { uri?: string };

type Props = {
  small?: boolean;
  medium?: boolean;
  customStyle?: StyleProp<ViewStyle>;
  couponShape?: CouponShapeProps;
  imgSource?: CouponImage;
  imgStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const FinalStyle = {
  normal: { maxWidth: 360, box: 90, picture: 60, across: 12 },
  medium: { maxWidth: undefined, box: 70, picture: 48, across: 10 },
  small: { maxWidth: undefined, box: 54, picture: 36, across: 10 },
};

/** A ticket with a picture on its stub. */
export const ServiceCoupon = memo(function ServiceCoupon(props: Props) {
  const { small, medium, imgSource: Picture } = props;
  const { maxWidth, box, picture, across } = FinalStyle[small ? 'small' : medium ? 'medium' : 'normal'];
  const preset = { ...CouponShapes.normal, ...(small && CouponShapes.small) };
  const [size, setSize] = useState<CouponShapeProps>();
  return (
    <View style={styles.row}>
      <DropShadow style={[styles.card, { maxWidth, borderRadius: preset.borderRadius }, props.customStyle]}>
        <CouponShape {...preset} {...size} leftSideWidth={box} {...props.couponShape} />
        <View
          style={styles.row}
          onLayout={({ nativeEvent: { layout } }) => {
            if (layout.width && layout.height) setSize({ totalWidth: layout.width, totalHeight: layout.height });
          }}
        >
          <View style={[styles.box, { width: box, minHeight: box }]}>
            <View aria-hidden style={[props.imgStyle, { width: picture, height: picture }]}>
              {isAddress(Picture) ? (
                <Image source={Picture} resizeMode="contain" style={styles.fill} />
              ) : (
                Picture && <Picture width={picture} height={picture} />
              )}
            </View>
          </View>
          <View style={[styles.box, styles.content, { minHeight: box, paddingHorizontal: across }]}>
            {props.children}
          </View>
        </View>
      </DropShadow>
    </View>
  );
});

const isAddress = (image?: CouponImage): image is { uri?: string } => !!image && 'uri' in image;

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', justifyContent: 'center' },
  card: {
    flex: 1,
    margin: 10,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.1,
    shadowRadius: 10,
  },
  box: { alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, paddingVertical: 8 },
  fill: { flex: 1 },
});
