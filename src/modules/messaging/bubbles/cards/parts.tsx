import { type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { componentClasses } from '@/components/buttons/buttonClasses';
import { buttonStyles, labelStyles } from '@/components/buttons/buttonStyles';
import { Touchable } from '@/components/buttons/Touchable';
import { componentStyle, multipleStyleExtractor } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import { fileResponseSchema } from '@/modules/files/schemas';
import { type CouponImage, ServiceCoupon } from '@/modules/wallet/components/ServiceCoupon';

import type { ChatItem } from '../../chatItem';
import { TokenContext } from '../../kit/contexts';

/** The doctor's file in a message, as its card takes it. */
export function useSharedFile(message: ChatItem) {
  const tokenDetails = useContext(TokenContext);
  return { file: { ...fileResponseSchema(message), token: message.token || tokenDetails.token }, tokenDetails };
}

type AreaProps = { image?: CouponImage; caption: string; onPress: () => void; children: ReactNode };

/** A ticket with the face of a button over its lower edge. It can be pressed all over. */
export const CouponArea = ({ image, caption, onPress, children }: AreaProps) => (
  <Touchable onPress={onPress} style={styles.area}>
    <ServiceCoupon small imgSource={image} customStyle={styles.ticket}>
      <View style={styles.caption}>
        <Text xClass={['Body5', 'textCenter']}>{caption}</Text>
      </View>
    </ServiceCoupon>
    <View style={styles.overlap}>{children}</View>
  </Touchable>
);

/** Looks like a button of the class, but leaves the press to the area around it. */
export function ButtonFace({ xClass, children }: { xClass: ButtonClass; children: string }) {
  const [box = [], label = []] = multipleStyleExtractor(componentClasses, xClass, ['button', 'text']);
  return (
    <View style={[componentStyle({ Styles: buttonStyles, xClass: box }), styles.face]}>
      <Text style={componentStyle({ Styles: labelStyles, xClass: label })}>{children}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { minWidth: 218, alignItems: 'center', marginVertical: 5 },
  ticket: { margin: 0 },
  // High enough for the button to leave the picture free.
  caption: { minHeight: 58, justifyContent: 'center' },
  overlap: { maxWidth: '100%', alignItems: 'center', marginTop: -15 },
  face: { paddingHorizontal: 10 },
});
