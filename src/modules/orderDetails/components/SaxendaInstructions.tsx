/*
 * Shows instruction cards in a horizontal carousel with page dots. `opt_in` picks one of two lists
 * of cards, which differ only in their first card. The scroll position determines `currentIndex`
 * and thereby the active dot, while presses on a card and corrections after scrolling both go
 * through `scrollToCard`. Layout, snapping and index calculation all depend on the same
 * `cardInterval`, so the card style must keep using the constants from which it is derived.
 */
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
import { clamp } from '@/core/values';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language, type TextID } from '@/texts/Language';

type Card = {
  picture: ReactNode;
  textID: TextID;
  /**
   * Lets the user select the text. Such a card gets no press handler, so pressing it doesn't
   * scroll the carousel.
   */
  selectable?: boolean;
};

const pictureSize = 200;
const cardWidth = 260;
const cardMargin = 7.5;
/**
 * The distance between the left edges of two neighbouring cards: 260 + 2 × 7.5 = 275. Both margins
 * count, because margins don't collapse in React Native.
 */
const cardInterval = cardWidth + 2 * cardMargin;
/** Must equal the parent's horizontal padding, because the carousel extends to the edges of the screen. */
const parentPadding = 20;

const nursePicture = <ColorIllustration picture={Stethoscope} size={pictureSize} />;
/**
 * The cards that both lists share. `textID` is the React key in the carousel, so it may occur only
 * once in a list.
 */
const penCards: Card[] = [
  { picture: <ColorIllustration picture={Syringe} size={pictureSize} />, textID: 'txt1438' },
  { picture: <LineIllustration drawing={Snowflake} size={pictureSize} />, textID: 'txt1436' },
  { picture: <LineIllustration drawing={Fridge} badge={Thermometer} size={pictureSize} />, textID: 'txt1434' },
  { picture: <LineIllustration drawing={Thermometer} badge={Fridge} size={pictureSize} />, textID: 'txt1435' },
  { picture: <LineIllustration drawing={Trash} size={pictureSize} />, textID: 'txt1437' },
  { picture: <ColorIllustration picture={Phone} size={pictureSize} />, textID: 'txt1440' },
];
const CouponRedemptionCarousel_OptIn_True: Card[] = [{ picture: nursePicture, textID: 'txt1439' }, ...penCards];
const CouponRedemptionCarousel_OptIn_False: Card[] = [
  { picture: nursePicture, textID: 'txt1444', selectable: true },
  ...penCards,
];

/** A carousel with instructions on how to use and store the Saxenda injection pen. */
export function SaxendaInstructions({ opt_in }: Pick<OrderRecord, 'opt_in'>) {
  const hasJoinedRezodirProgramme = opt_in?.rezodir;
  // A missing `opt_in` counts as not having joined. Both lists have seven cards, so `currentIndex`
  // stays valid if the choice changes.
  const cards = hasJoinedRezodirProgramme ? CouponRedemptionCarousel_OptIn_True : CouponRedemptionCarousel_OptIn_False;
  const { width: windowWidth } = useWindowDimensions();
  const carouselRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const [currentIndex, setCurrentIndex] = useState(0);
  const scrollToCard = (cardIndex: number) => carouselRef.current?.scrollTo({ x: cardIndex * cardInterval });
  const { scrollProps } = useScrolling(({ x }) => {
    // At x = 400, 400 / 275 rounds to card 1, which rests at 275. The clamp keeps the index within
    // the list when the scroll position goes past either end, as with a bounce on iOS.
    const nearestIndex = clamp(Math.round(x / cardInterval), 0, cards.length - 1);
    setCurrentIndex(nearestIndex);
    // Browsers don't support `snapToInterval`, so the carousel can stop between two cards.
    const isBetweenCards = Math.abs(x - nearestIndex * cardInterval) > 1;
    // The tolerance of 1 pixel above ignores fractional positions. A carousel that already rests
    // on a card therefore doesn't trigger another scroll.
    if (isBetweenCards) scrollToCard(nearestIndex);
  });
  // The padding centres the first card at x = 0, so card n is centred at n × `cardInterval`. In a
  // window 390 wide, it is (390 - 260) / 2 - 7.5 = 57.5, and the card's own margin brings that to
  // 65, the same space as on the other side.
  return (
    <View style={styles.block}>
      <Headings heading={Language.get('txt1432')} />
      <ScrollView
        {...scrollProps}
        ref={carouselRef}
        horizontal
        snapToInterval={cardInterval}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        style={styles.carousel}
        contentContainerStyle={{ paddingHorizontal: (windowWidth - cardWidth) / 2 - cardMargin }}
      >
        {cards.map(({ picture, textID, selectable }, index) => (
          <Touchable key={textID} onPress={selectable ? undefined : () => scrollToCard(index)} style={styles.card}>
            {picture}
            <Text selectable={selectable} xClass={['Body1', 'textCenter']}>
              {Language.get(textID)}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
      <PageDots count={cards.length} index={currentIndex} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 15 },
  carousel: { marginHorizontal: -parentPadding },
  card: { width: cardWidth, marginHorizontal: cardMargin, alignItems: 'center', gap: 10 },
});
