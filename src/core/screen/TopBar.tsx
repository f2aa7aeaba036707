import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SvgProps } from 'react-native-svg';

import Logo from '@/assets/logo.svg';
import { Text } from '@/components/text/StyledText';
import { Language } from '@/texts/Language';

import { BackButton } from './BackButton';
import type { HeadType, TailType } from './buttonTypes';
import { HeaderTail } from './HeaderTail';
import { NetworkStatus } from './NetworkStatus';
import { renderSlot, type Slot } from './Slot';

/** The head is the element at the left end of the bar. Tails are the elements at the right end. */
export type TopBarProps = {
  title?: ReactNode;
  head?: Slot;
  headType?: HeadType;
  showHead?: boolean;
  /** Replaces the default action of the button on the left (the head), which goes back one screen. */
  onPress?: () => void;
  /** Props for the icon of the button on the left, for example a white `fill`. */
  buttonProps?: SvgProps;
  tail?: Slot;
  tailType?: TailType | readonly TailType[];
  /** Called when the button on the right (the tail) is pressed. Ignored if there are several buttons on the right. */
  tailOnPress?: () => void;
  showTail?: boolean;
  showNetworkStatus?: boolean;
  rootContainerStyle?: StyleProp<ViewStyle>;
  rightSideStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The height of the bar without the safe area above it. */
export const BAR_HEIGHT = 48;

/** A `rightSideStyle` for a bar that ends with an icon. Gives the icon the same right edge as the screen's content. */
export const rightSideAdjust = { marginRight: -12 };

const titleClass = ['Title3', 'gray400', 'textCenter'] as const;

export const TopBarComponent = memo(function TopBarComponent(props: TopBarProps) {
  const { title, children, showHead, showTail, showNetworkStatus, rootContainerStyle, rightSideStyle } = props;
  const { top } = useSafeAreaInsets();
  return (
    <View style={rootContainerStyle ?? styles.bar}>
      <View style={{ height: top }} />
      {showNetworkStatus !== false && <NetworkStatus showType="internet" />}
      <View style={styles.row}>
        <View
          style={[
            styles.middle,
            title && children ? styles.titleWithContent : null,
            { marginHorizontal: getSideMargin(props.tailType) },
          ]}
        >
          {title ? (
            <Text role="heading" aria-level={1} numberOfLines={2} xClass={titleClass}>
              {title}
            </Text>
          ) : null}
          {children}
        </View>
        {showHead !== false && <View style={styles.left}>{renderLeftSide(props)}</View>}
        {showTail !== false && <View style={[styles.right, rightSideStyle]}>{renderRightSide(props)}</View>}
      </View>
    </View>
  );
});

const tailWidth = 48;
const tailEdgeSpace = 8;
const minSideMargin = 64;
/** The margin if the button on the right is "share2", which has a text beside its icon. */
const textTailMargin = 80;

/** Returns the margin that keeps the title centred, and away from the buttons on the left and right. */
function getSideMargin(tailType: TopBarProps['tailType']) {
  if (tailType === 'share2') return textTailMargin;
  const tailCount = Array.isArray(tailType) ? tailType.length : 1;
  return Math.max(minSideMargin, tailCount * tailWidth + tailEdgeSpace);
}

function renderLeftSide({ head: leftElement, headType: logoOrButton, buttonProps, onPress }: TopBarProps) {
  if (leftElement) return renderSlot(leftElement);
  if (!logoOrButton) return null;
  if (logoOrButton === 'logo') {
    return (
      <View style={styles.logo}>
        <Logo width={30} height={30} />
        <Text xClass={titleClass}>{Language.get('txt001')}</Text>
      </View>
    );
  }
  return <BackButton button={logoOrButton} buttonProps={buttonProps} onPress={onPress} />;
}

function renderRightSide({ tail: rightElement, tailType, tailOnPress }: TopBarProps) {
  if (rightElement) return renderSlot(rightElement);
  if (!tailType || typeof tailType === 'string') return <HeaderTail tailType={tailType} onPress={tailOnPress} />;
  return tailType.map((type) => <HeaderTail key={type} tailType={type} />);
}

const sideStyle = {
  position: 'absolute',
  top: 0,
  height: BAR_HEIGHT,
  flexDirection: 'row',
  alignItems: 'center',
  pointerEvents: 'box-none',
} as const;

const styles = StyleSheet.create({
  bar: { backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  row: { minHeight: BAR_HEIGHT },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  titleWithContent: { paddingVertical: 4 },
  left: { ...sideStyle, left: 20, right: 0 },
  right: { ...sideStyle, left: 0, right: 20, justifyContent: 'flex-end' },
  logo: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
