/*
 * Draws the purple header of the pharmacy landing page and shrinks it as the page scrolls.
 * `LandingHeader` lays out the bar with the close button, title and icons, and passes the same
 * scroll values on to `HeroPanel`, which lies behind the bar. Both look up their distances in
 * `headerSizes` by breakpoint. No animation is started here: the moving styles are interpolated
 * from the scroll position, so scrolling back reverses them. Transforms and opacity follow
 * `nativeScrollY`, whereas sizes, margins and font sizes follow `scrollY`.
 */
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
import { type Breakpoint, BreakpointContext } from '@/core/layout/BreakpointProvider';
import { BackButton } from '@/core/screen/BackButton';
import { BAR_HEIGHT } from '@/core/screen/TopBar';
import { PharmacySelectorSourceRequests } from '@/modules/orders/basket/constants';

import { BasketCountIcon } from '../../components/BasketCountIcon';
import { ScreenNames } from '../../routeNames';
import { interpolateClamped, type ScrollValues, useIsScrolledPast } from './useScrollValues';

type HeaderSizes = {
  /** How far the page scrolls until the header is fully collapsed. */
  collapseDistance: number;
  /**
   * Excludes the top safe area inset, which `HeroPanel` adds.
   */
  panelHeight: number;
  /**
   * An upper limit, because a narrow window gets a smaller picture.
   */
  pictureSize: number;
  /**
   * Stays the same during scrolling. The tagline fades and moves instead of shrinking.
   */
  taglineFontSize: number;
  /** The space between the tagline and the button "Attach Prescription". */
  gap: number;
  /** The width of the tagline and of the button while the header is expanded. */
  expandedWidth: number;
  /**
   * An upper limit, because a narrow window gets a narrower button.
   */
  collapsedButtonWidth: number;
  /**
   * The height at scroll position 0. It shrinks to `collapsedButtonHeight`.
   */
  buttonHeight: number;
  /**
   * The font size at scroll position 0. On `small` it already equals `collapsedButtonFontSize`, so
   * the text keeps its size there.
   */
  buttonFontSize: number;
  /** The space below the button "Attach Prescription" while the header is expanded. */
  buttonMargin: number;
  /** How far the page scrolls until `buttonMargin` has shrunk to 0. */
  marginCollapseDistance: number;
  /** The space that the page content leaves free for the expanded header. */
  contentOffset: number;
};

/**
 * `panelHeight` minus `collapseDistance` is the part of the panel that stays visible below the top
 * inset after collapsing: 40 on `small`, 66 on `medium` and `large`. Changing one of the two
 * without the other changes the height of the collapsed header. The page itself reads
 * `contentOffset` from here.
 */
export const headerSizes: Record<Breakpoint, HeaderSizes> = {
  small: {
    collapseDistance: 100,
    panelHeight: 140,
    pictureSize: 140,
    taglineFontSize: 14,
    gap: 8,
    expandedWidth: 210,
    collapsedButtonWidth: 190,
    buttonHeight: 30,
    buttonFontSize: 14,
    buttonMargin: 0,
    marginCollapseDistance: 100,
    contentOffset: 68,
  },
  medium: {
    collapseDistance: 174,
    panelHeight: 240,
    pictureSize: 192,
    taglineFontSize: 26,
    gap: 20,
    expandedWidth: 320,
    collapsedButtonWidth: 190,
    buttonHeight: 30,
    buttonFontSize: 17,
    buttonMargin: 20,
    marginCollapseDistance: 200,
    contentOffset: 228,
  },
  large: {
    collapseDistance: 254,
    panelHeight: 320,
    pictureSize: 272,
    taglineFontSize: 32,
    gap: 24,
    expandedWidth: 416,
    collapsedButtonWidth: 260,
    buttonHeight: 48,
    buttonFontSize: 26,
    buttonMargin: 32,
    marginCollapseDistance: 250,
    contentOffset: 238,
  },
};

const collapsedButtonHeight = 24;
const collapsedButtonFontSize = 14;
/**
 * The part of the window's width that the collapsed button must leave free.
 */
const widthBesideCollapsedButton = 158;
const iconsFadeDistance = 40;

/** The purple header, which collapses into a bar while the page scrolls. */
export function LandingHeader({ scrollValues }: { scrollValues: ScrollValues }) {
  const navigation = useNavigation();
  const { top: topInset } = useSafeAreaInsets();
  const breakpoint = useContext(BreakpointContext);
  const { collapseDistance } = headerSizes[breakpoint];
  // A transparent view still takes presses, so the icons become untouchable at the same distance
  // at which their opacity reaches 0.
  const areIconsInvisible = useIsScrolledPast(scrollValues, iconsFadeDistance);

  const { nativeScrollY } = scrollValues;
  const titleOpacity = interpolateClamped(nativeScrollY, [0, 100], [0, 1]);
  // The scale comes before the translation, so it also shortens the sideways shift. At a scroll
  // position of 40 the icons are already invisible, while `translateX` has only reached 20 / 280 *
  // 400, or about 29.
  const iconsAnimation = {
    opacity: interpolateClamped(nativeScrollY, [0, iconsFadeDistance], [1, 0]),
    transform: [
      { scale: interpolateClamped(nativeScrollY, [0, collapseDistance], [1, 0.3]) },
      { translateX: interpolateClamped(nativeScrollY, [20, 300], [0, 400]) },
    ],
  };

  // `HeroPanel` is positioned absolutely, so it adds nothing to the header's layout height. That
  // height is the top inset plus `BAR_HEIGHT`, and the page content has to leave room for the rest
  // of the panel.
  return (
    <View style={[styles.header, { paddingTop: topInset }]}>
      <View style={styles.bar}>
        <BackButton button="close" buttonProps={{ fill: 'white' }} />
        <Animated.View style={[styles.title, { opacity: titleOpacity }]}>
          {/* The title ignores the phone's font size. A larger title would cover "Attach Prescription". */}
          <Text role="heading" xClass={['Title3', 'whiteColor']} allowFontScaling={false}>
            Pharmacy
          </Text>
        </Animated.View>
        <Animated.View style={[styles.icons, iconsAnimation, areIconsInvisible && styles.untouchable]}>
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
      <HeroPanel {...scrollValues} />
    </View>
  );
}

/** The part of the header with a picture, a tagline and the button to attach a prescription. */
function HeroPanel({ nativeScrollY, scrollY }: ScrollValues) {
  const navigation = useNavigation();
  const { top: topInset } = useSafeAreaInsets();
  const { width: windowWidth } = useWindowDimensions();
  const breakpoint = useContext(BreakpointContext);
  const sizes = headerSizes[breakpoint];
  const { collapseDistance, expandedWidth } = sizes;
  // With a limit of 190, a window of 360 allows 202 and the button gets 190. A window of 320
  // allows only 162, so the button gets 162.
  const collapsedButtonWidth = Math.min(sizes.collapsedButtonWidth, windowWidth - widthBesideCollapsedButton);
  // On a small phone, the picture shrinks to leave space for the button.
  const pictureSize = Math.min(sizes.pictureSize, windowWidth - expandedWidth - 10);

  // The panel moves up one pixel per scrolled pixel, as if it were part of the page, and stops at
  // `collapseDistance`.
  const panelShift = interpolateClamped(nativeScrollY, [0, collapseDistance], [0, -collapseDistance]);
  // Between 84 and 100 the button moves down as fast as the panel moves up, which cancels the
  // panel's movement. The column ends 20 above the panel's bottom edge, so 4 remain below the
  // button once its margin is 0.
  const buttonShift = interpolateClamped(nativeScrollY, [84, 100], [0, 16]);
  // The native driver can't animate sizes and margins, so they depend on `scrollY`.
  const buttonMargin = interpolateClamped(scrollY, [0, sizes.marginCollapseDistance], [sizes.buttonMargin, 0]);
  // The third point stays below the last one, so that the points keep rising. On `small` they are
  // 0, 10, 99 and 100, and on `medium` 0, 10, 100 and 174.
  const fadeOutPoints = [0, 10, Math.min(100, collapseDistance - 1), collapseDistance];
  // Shared by the picture and the tagline. Most of the fading happens in the first 10 pixels,
  // where the opacity drops to 0.1. Meanwhile both slide down four pixels per scrolled pixel, and
  // the panel clips what leaves it.
  const fadeOutAnimation = {
    opacity: interpolateClamped(nativeScrollY, fadeOutPoints, [1, 0.1, 0.05, 0]),
    transform: [
      { scaleX: interpolateClamped(nativeScrollY, [0, 300], [1, 0]) },
      { translateY: interpolateClamped(nativeScrollY, [0, 100], [0, 400]) },
    ],
  };
  // Ties a size to `collapseDistance`, so that the button reaches its final width, height and font
  // size just when the panel stops moving.
  const interpolateSize = (expandedSize: number, collapsedSize: number) =>
    interpolateClamped(scrollY, [0, collapseDistance], [expandedSize, collapsedSize]);
  // These sizes belong to an inner view, while `buttonShift` moves an outer one. One view can't
  // mix values driven natively with values driven by JavaScript.
  const buttonSize = {
    width: interpolateSize(expandedWidth, collapsedButtonWidth),
    height: interpolateSize(sizes.buttonHeight, collapsedButtonHeight),
  };
  const buttonFontSize = interpolateSize(sizes.buttonFontSize, collapsedButtonFontSize);

  const openFileSelector = () =>
    navigation.navigate(ScreenNames.FileSelector, {
      __sourceRequest: PharmacySelectorSourceRequests.AttachPrescription,
    });

  // The top inset is added to the height because the panel starts at the very top of the header,
  // behind the status bar. The header's padding doesn't move an absolutely positioned child.
  return (
    <Animated.View
      style={[styles.panel, { height: sizes.panelHeight + topInset, transform: [{ translateY: panelShift }] }]}
    >
      <Animated.View
        aria-hidden
        style={[styles.picture, fadeOutAnimation, { width: pictureSize, height: pictureSize }]}
      >
        <Pharmacist width="70%" height="70%" />
        <View style={styles.pill}>
          <Pill width="100%" height="100%" />
        </View>
      </Animated.View>
      <Animated.View style={[styles.column, { gap: sizes.gap, marginBottom: buttonMargin }]}>
        <Animated.View style={[styles.untouchable, fadeOutAnimation, { width: expandedWidth }]}>
          <Text
            xClass={['Body5', 'whiteColor', 'textCenter']}
            allowFontScaling={false}
            style={{ fontSize: sizes.taglineFontSize }}
          >
            Let our pharmacists handle your prescriptions for you.
          </Text>
        </Animated.View>
        <Animated.View style={{ transform: [{ translateY: buttonShift }] }}>
          <Touchable activeOpacity={0.7} hitSlop={8} onPress={openFileSelector}>
            <Animated.View style={[styles.button, buttonSize]}>
              <Animated.Text allowFontScaling={false} style={[styles.buttonText, { fontSize: buttonFontSize }]}>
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

/**
 * The bar lies above the panel through its `zIndex`, and the collapsed button ends up behind it.
 * `box-none` on the bar and `none` on the title let presses reach that button. The tagline is
 * untouchable too, since it slides towards the button.
 */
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
  untouchable: { pointerEvents: 'none' },
  panel: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden', backgroundColor: purple },
  picture: { position: 'absolute', left: 0, bottom: -6, alignItems: 'center', justifyContent: 'flex-end' },
  pill: { position: 'absolute', left: '6%', bottom: '32%', width: '17%', height: '17%' },
  column: { position: 'absolute', right: 20, bottom: 20, alignItems: 'flex-end' },
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 36, backgroundColor: 'white' },
  buttonText: { ...textClasses.Button2, color: purple },
});
