import { useNavigation } from '@react-navigation/native';
import Receipt from '@tabler/icons/outline/receipt.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import Pharmacist from 'fluentui-emoji/icons/flat/woman-health-worker-medium.svg';
import { useContext } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { textClasses } from '@/components/text/textClasses';
import { Theme } from '@/components/theme/Theme';
import { BreakpointContext } from '@/core/layout/BreakpointProvider';
import { BackButton } from '@/core/screen/BackButton';
import { BAR_HEIGHT } from '@/core/screen/TopBar';
import { PharmacySelectorSourceRequests } from '@/modules/orders/basket/constants';

import { BasketCountIcon } from '../../components/BasketCountIcon';
import { ScreenNames } from '../../routeNames';
import { along, type ScrollOffset, useIsBeyond } from './useScrollOffset';

// biome-ignore format: a table
export const headerSizes = {
  small: { collapse: 100, panel: 140, picture: 140, gap: 8, tagline: 14, width: 210, narrow: 190, button: 30, label: 14, under: 0, underUntil: 100, spacer: 68 },
  medium: { collapse: 174, panel: 240, picture: 192, gap: 20, tagline: 26, width: 320, narrow: 190, button: 30, label: 17, under: 20, underUntil: 200, spacer: 228 },
  large: { collapse: 254, panel: 320, picture: 272, gap: 24, tagline: 32, width: 416, narrow: 260, button: 48, label: 26, under: 32, underUntil: 250, spacer: 238 },
};

const iconsGoneAt = 40;
/** What the margins, the close button and the title take of the collapsed bar. */
const besideButton = 158;

/** The purple head of the page, which shrinks to a bar as the page scrolls. */
export function LandingHeader({ offset }: { offset: ScrollOffset }) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const { collapse } = headerSizes[useContext(BreakpointContext)];
  const areIconsGone = useIsBeyond(offset, iconsGoneAt);
  const { y } = offset;
  const icons = {
    opacity: along(y, [0, iconsGoneAt], [1, 0]),
    transform: [{ scale: along(y, [0, collapse], [1, 0.3]) }, { translateX: along(y, [20, 300], [0, 400]) }],
  };

  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={styles.bar}>
        <BackButton button="close" buttonProps={{ fill: 'white' }} />
        <Animated.View style={[styles.title, { opacity: along(y, [0, 100], [0, 1]) }]}>
          {/* The button beside it leaves no room for larger letters. */}
          <Text role="heading" xClass={['Title3', 'whiteColor']} allowFontScaling={false}>
            Pharmacy
          </Text>
        </Animated.View>
        <Animated.View style={[styles.icons, icons, areIconsGone && styles.untouched]}>
          <Touchable
            aria-label="Transactions"
            onPress={() => navigation.navigate(ScreenNames.Transactions)}
            style={styles.icon}
          >
            <Receipt width={24} height={24} color="white" strokeWidth={1.6} />
          </Touchable>
          <BasketCountIcon color="white" />
        </Animated.View>
      </View>
      <HeroPanel {...offset} />
    </View>
  );
}

function HeroPanel({ y, scripted }: ScrollOffset) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const { collapse, width, ...size } = headerSizes[useContext(BreakpointContext)];
  const leaving = {
    opacity: along(y, [0, 10, Math.min(100, collapse - 1), collapse], [1, 0.1, 0.05, 0]),
    transform: [{ scaleX: along(y, [0, 300], [1, 0]) }, { translateY: along(y, [0, 100], [0, 400]) }],
  };
  const shrinking = (from: number, to: number) => along(scripted, [0, collapse], [from, to]);
  const room = useWindowDimensions().width;
  const narrow = Math.min(size.narrow, room - besideButton);
  // On a small phone the pharmacist makes way for the button.
  const picture = Math.min(size.picture, room - width - 10);
  const attach = () =>
    navigation.navigate(ScreenNames.FileSelector, {
      __sourceRequest: PharmacySelectorSourceRequests.AttachPrescription,
    });

  return (
    <Animated.View
      style={[
        styles.panel,
        { height: size.panel + top, transform: [{ translateY: along(y, [0, collapse], [0, -collapse]) }] },
      ]}
    >
      <Animated.View aria-hidden style={[styles.picture, leaving, { width: picture, height: picture }]}>
        <Pharmacist width="70%" height="70%" />
        <View style={styles.pill}>
          <Pill width="100%" height="100%" />
        </View>
      </Animated.View>
      <Animated.View
        style={[styles.column, { gap: size.gap, marginBottom: along(scripted, [0, size.underUntil], [size.under, 0]) }]}
      >
        <Animated.View style={[styles.untouched, leaving, { width }]}>
          <Text
            xClass={['Body5', 'whiteColor', 'textCenter']}
            allowFontScaling={false}
            style={{ fontSize: size.tagline }}
          >
            Let our pharmacists handle your prescriptions for you.
          </Text>
        </Animated.View>
        <Animated.View style={{ transform: [{ translateY: along(y, [84, 100], [0, 16]) }] }}>
          <Touchable activeOpacity={0.7} hitSlop={8} onPress={attach}>
            <Animated.View
              style={[styles.button, { width: shrinking(width, narrow), height: shrinking(size.button, 24) }]}
            >
              <Animated.Text allowFontScaling={false} style={[styles.label, { fontSize: shrinking(size.label, 14) }]}>
                Attach Prescription
              </Animated.Text>
            </Animated.View>
          </Touchable>
        </Animated.View>
      </Animated.View>
    </Animated.View>
  );
}

const { purple } = Theme.Colors.brand;

const styles = StyleSheet.create({
  header: { backgroundColor: purple },
  bar: {
    zIndex: 1,
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 20,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  title: { flex: 1, marginLeft: 12, pointerEvents: 'none' },
  icons: { flexDirection: 'row', gap: 10 },
  icon: { width: 24, height: 24 },
  untouched: { pointerEvents: 'none' },
  panel: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden', backgroundColor: purple },
  picture: { position: 'absolute', left: 0, bottom: -6, alignItems: 'center', justifyContent: 'flex-end' },
  pill: { position: 'absolute', left: '6%', bottom: '32%', width: '17%', height: '17%' },
  column: { position: 'absolute', right: 20, bottom: 20, alignItems: 'flex-end' },
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 36, backgroundColor: 'white' },
  label: { ...textClasses.Button2, color: purple },
});
