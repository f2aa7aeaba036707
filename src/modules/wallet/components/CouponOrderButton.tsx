/*
 * Lays out a service coupon with a pulsing button above a title and a subtitle. The press handler
 * sits on the outer `Touchable`, and the button inside gets none of its own. The button is either
 * the standard panel or a component from the caller.
 */
import { type ComponentType, memo, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { Touchable } from '@/components/buttons/Touchable';
import { TouchablePanel } from '@/components/buttons/TouchablePanel';
import { Text } from '@/components/text/StyledText';
import { Pulser } from '@/components/widgets/motion/Pulser';

import { type CouponImage, ServiceCoupon } from './ServiceCoupon';

export type CouponOrderButtonProps = {
  onPress?: () => void;
  img?: CouponImage;
  buttonText?: string;
  /**
   * Replaces the standard button and receives only `children`, so `buttonText` and
   * `customButtonXClass` then have no effect.
   */
  customButtonComponent?: ComponentType<{ children?: ReactNode }>;
  customButtonXClass?: ButtonClass;
  couponTitle?: string;
  couponSubtitle?: string;
  /**
   * Shown inside the button. In the standard button they also reduce the horizontal padding. New
   * elements on each render of the parent make `memo` render the coupon again.
   */
  children?: ReactNode;
};

/** A coupon with a pulsing button. The whole coupon is pressable. */
export const CouponOrderButton = memo(function CouponOrderButton(props: CouponOrderButtonProps) {
  // The new name starts with a capital letter because JSX takes a lowercase tag for a built-in
  // element.
  const { customButtonComponent: CustomButton, children } = props;
  return (
    <Touchable onPress={props.onPress} style={styles.area}>
      <ServiceCoupon imgSource={props.img}>
        <Pulser containerStyle={styles.button}>
          {CustomButton ? (
            <CustomButton>{children}</CustomButton>
          ) : (
            <TouchablePanel
              xClass={props.customButtonXClass}
              title={props.buttonText}
              style={!!children && styles.buttonWithChildren}
            >
              {children}
            </TouchablePanel>
          )}
        </Pulser>
        <Text xClass={['Title3', 'textCenter']}>{props.couponTitle}</Text>
        <Text xClass={['Label1', 'textCenter', 'gray400']}>{props.couponSubtitle}</Text>
      </ServiceCoupon>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  area: { width: '100%', alignItems: 'center' },
  // The padding is small, so that a long label with a date fits.
  buttonWithChildren: { paddingHorizontal: 10 },
  button: { maxWidth: '100%', marginBottom: 5 },
});
