import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { componentClasses } from '@/components/buttons/buttonClasses';
import {
  buttonStyles as buttonStylesByName,
  labelStyles as labelStylesByName,
} from '@/components/buttons/buttonStyles';
import { Touchable } from '@/components/buttons/Touchable';
import { componentStyle, multipleStyleExtractor } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import { fileResponseSchema } from '@/modules/files/schemas';
import { type CouponImage, ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';

import type { ChatItem } from '../../chatItem';
import { TokenContext } from '../../kit/contexts';

/** Returns the file that a doctor has shared in a message, with the fields that file cards need. */
export function useSharedFile(message: ChatItem) {
  const tokenDetails = useContext(TokenContext);
  return { file: { ...fileResponseSchema(message), token: message.token || tokenDetails.token }, tokenDetails };
}

type CouponAreaProps = { image?: CouponImage; caption: string; onPress: () => void; children: ReactNode };

/** A coupon whose lower edge is covered by `children`, usually a `ButtonLikeLabel`. The whole area is pressable. */
export const CouponArea = ({ image, caption, onPress, children }: CouponAreaProps) => (
  <Touchable onPress={onPress} style={styles.area}>
    <ServiceCoupon small imgSource={image} customStyle={styles.coupon}>
      <View style={styles.caption}>
        <Text xClass={['Body5', 'textCenter']}>{caption}</Text>
      </View>
    </ServiceCoupon>
    <View style={styles.overlay}>{children}</View>
  </Touchable>
);

/** Looks like a button with the class `xClass`, but doesn't react to a press. `CouponArea` handles the press. */
export function ButtonLikeLabel({ xClass, children }: { xClass: ButtonClass; children: string }) {
  // A button class, such as "btn007crimson", consists of several named styles for the button and for its label.
  const [buttonStyleNames, labelStyleNames] = multipleStyleExtractor(componentClasses, xClass, ['button', 'text']);
  const buttonStyle = componentStyle({ Styles: buttonStylesByName, xClass: buttonStyleNames });
  const labelStyle = componentStyle({ Styles: labelStylesByName, xClass: labelStyleNames });
  return (
    <View style={[buttonStyle, styles.buttonFace]}>
      <Text style={labelStyle}>{children}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { minWidth: 218, alignItems: 'center', marginVertical: 5 },
  coupon: { margin: 0 },
  // High enough that the button doesn't cover the coupon's picture.
  caption: { minHeight: 58, justifyContent: 'center' },
  overlay: { maxWidth: '100%', alignItems: 'center', marginTop: -15 },
  buttonFace: { paddingHorizontal: 10 },
});
