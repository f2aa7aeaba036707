import Fridge from '@tabler/icons/outline/fridge.svg';
import Snowflake from '@tabler/icons/outline/snowflake-off.svg';
import Thermometer from '@tabler/icons/outline/temperature.svg';
import Trash from '@tabler/icons/outline/trash.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone-with-arrow.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import Syringe from 'fluentui-emoji/icons/flat/syringe.svg';
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { PageDots } from '@/components/layout/Pager';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { useScrolling } from '@/core/hooks/useScrolling';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language, type TextID } from '@/texts/Language';

type Card = { picture: ReactNode; text: TextID; selectable?: boolean };

const size = 200;
const cardWidth = 260;
const margin = 7.5;
const stride = cardWidth + 2 * margin;

const nurse = <ColorIllustration picture={Stethoscope} size={size} />;
const penCards: Card[] = [
  { picture: <ColorIllustration picture={Syringe} size={size} />, text: 'txt1438' },
  { picture: <LineIllustration drawing={Snowflake} size={size} />, text: 'txt1436' },
  { picture: <LineIllustration drawing={Fridge} badge={Thermometer} size={size} />, text: 'txt1434' },
  { picture: <LineIllustration drawing={Thermometer} badge={Fridge} size={size} />, text: 'txt1435' },
  { picture: <LineIllustration drawing={Trash} size={size} />, text: 'txt1437' },
  { picture: <ColorIllustration picture={Phone} size={size} />, text: 'txt1440' },
];
const CouponRedemptionCarousel_OptIn_True: Card[] = [{ picture: nurse, text: 'txt1439' }, ...penCards];
const CouponRedemptionCarousel_OptIn_False: Card[] = [
  { picture: nurse, text: 'txt1444', selectable: true },
  ...penCards,
];

/** How to use and keep the pen, card by card. For a parent with 20 points of padding. */
export function SaxendaInstructions({ opt_in }: Pick<OrderRecord, 'opt_in'>) {
  const cards = opt_in?.rezodir ? CouponRedemptionCarousel_OptIn_True : CouponRedemptionCarousel_OptIn_False;
  const { width } = useWindowDimensions();
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [index, setIndex] = useState(0);
  const centre = (place: number) => scroller.current?.scrollTo({ x: place * stride });
  // A browser knows no `snapToInterval`.
  const { scrollProps } = useScrolling(({ x }) => {
    const nearest = Math.max(0, Math.min(Math.round(x / stride), cards.length - 1));
    setIndex(nearest);
    if (Math.abs(x - nearest * stride) > 1) centre(nearest);
  });
  return (
    <View style={styles.block}>
      <Headings heading={Language.get('txt1432')} />
      <ScrollView
        {...scrollProps}
        ref={scroller}
        horizontal
        snapToInterval={stride}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        style={styles.carousel}
        contentContainerStyle={{ paddingHorizontal: (width - cardWidth) / 2 - margin }}
      >
        {cards.map(({ picture, text, selectable }, place) => (
          <Touchable key={text} onPress={selectable ? undefined : () => centre(place)} style={styles.card}>
            {picture}
            <Text selectable={selectable} xClass={['Body1', 'textCenter']}>
              {Language.get(text)}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
      <PageDots count={cards.length} index={index} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 15 },
  carousel: { marginHorizontal: -20 },
  card: { width: cardWidth, marginHorizontal: margin, alignItems: 'center', gap: 10 },
});
