import { memo, type ReactNode, useState } from 'react';
import { Image, type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DropShadow } from '@/components/layout/DropShadow';
import type { Logo } from '@/modules/orders/partners/logos';

import { CouponShape, type CouponShapeProps, CouponShapes } from './CouponShape';

/** A bundled SVG component or an image URL. */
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

const sizeStyles = {
  normal: { maxWidth: 360, imageAreaSize: 90, imageSize: 60, contentPadding: 12 },
  medium: { maxWidth: undefined, imageAreaSize: 70, imageSize: 48, contentPadding: 10 },
  small: { maxWidth: undefined, imageAreaSize: 54, imageSize: 36, contentPadding: 10 },
};

function getSizeStyle({ small, medium }: Props) {
  if (small) return sizeStyles.small;
  return medium ? sizeStyles.medium : sizeStyles.normal;
}

/** A coupon with an image on the left and any content on the right. */
export const ServiceCoupon = memo(function ServiceCoupon(props: Props) {
  const { maxWidth, imageAreaSize, imageSize, contentPadding } = getSizeStyle(props);
  const defaultShape = props.small ? { ...CouponShapes.normal, ...CouponShapes.small } : CouponShapes.normal;
  const [measuredSize, setMeasuredSize] = useState<CouponShapeProps>();
  const handleLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (layout.width && layout.height) setMeasuredSize({ totalWidth: layout.width, totalHeight: layout.height });
  };
  const shape = { ...defaultShape, ...measuredSize, leftSideWidth: imageAreaSize, ...props.couponShape };
  return (
    <View style={styles.row}>
      <DropShadow style={[styles.card, { maxWidth, borderRadius: defaultShape.borderRadius }, props.customStyle]}>
        <CouponShape {...shape} />
        <View style={styles.row} onLayout={handleLayout}>
          <View style={[styles.centered, { width: imageAreaSize, minHeight: imageAreaSize }]}>
            <View aria-hidden style={[props.imgStyle, { width: imageSize, height: imageSize }]}>
              <ImageOrSvg image={props.imgSource} size={imageSize} />
            </View>
          </View>
          <View
            style={[styles.centered, styles.content, { minHeight: imageAreaSize, paddingHorizontal: contentPadding }]}
          >
            {props.children}
          </View>
        </View>
      </DropShadow>
    </View>
  );
});

const isImageUrl = (image: CouponImage): image is { uri?: string } => 'uri' in image;

function ImageOrSvg({ image, size }: { image?: CouponImage; size: number }) {
  if (!image) return null;
  if (isImageUrl(image)) return <Image source={image} resizeMode="contain" style={styles.fill} />;
  const SvgImage = image;
  return <SvgImage width={size} height={size} />;
}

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
  centered: { alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, paddingVertical: 8 },
  fill: { flex: 1 },
});
