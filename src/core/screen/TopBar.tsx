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

export type TopBarProps = {
  title?: ReactNode;
  head?: Slot;
  headType?: HeadType;
  showHead?: boolean;
  /** Press of the head button, which otherwise goes back one screen. */
  onPress?: () => void;
  /** For the head button's icon, a white fill for instance. */
  buttonProps?: SvgProps;
  tail?: Slot;
  tailType?: TailType | readonly TailType[];
  /** Press of a single tail. */
  tailOnPress?: () => void;
  showTail?: boolean;
  showNetworkStatus?: boolean;
  /** Takes the place of the bar's own style. */
  rootContainerStyle?: StyleProp<ViewStyle>;
  rightSideStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The height of the bar's row. */
export const BAR_HEIGHT = 48;

/** The `rightSideStyle` of bars whose tail is an icon, which then lines up with the edge of the content. */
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
            title && children ? styles.lines : null,
            { marginHorizontal: roomBeside(props.tailType) },
          ]}
        >
          {title ? (
            <Text role="heading" aria-level={1} numberOfLines={2} xClass={titleClass}>
              {title}
            </Text>
          ) : null}
          {children}
        </View>
        {showHead !== false && <View style={styles.left}>{headOf(props)}</View>}
        {showTail !== false && <View style={[styles.right, rightSideStyle]}>{tailOf(props)}</View>}
      </View>
    </View>
  );
});

/** Keeps the title in the middle and clear of both sides. */
function roomBeside(tailType: TopBarProps['tailType']) {
  if (tailType === 'share2') return 80;
  return Array.isArray(tailType) ? Math.max(64, 48 * tailType.length + 8) : 64;
}

function headOf({ head, headType, buttonProps, onPress }: TopBarProps) {
  if (head) return renderSlot(head);
  if (!headType) return null;
  if (headType !== 'logo') return <BackButton button={headType} buttonProps={buttonProps} onPress={onPress} />;
  return (
    <View style={styles.product}>
      <Logo width={30} height={30} />
      <Text xClass={titleClass}>{Language.get('txt001')}</Text>
    </View>
  );
}

function tailOf({ tail, tailType, tailOnPress }: TopBarProps) {
  if (tail) return renderSlot(tail);
  if (!tailType || typeof tailType === 'string') return <HeaderTail tailType={tailType} onPress={tailOnPress} />;
  return tailType.map((type) => <HeaderTail key={type} tailType={type} />);
}

const side = {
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
  /** A long title over something else is taller than the row. */
  lines: { paddingVertical: 4 },
  left: { ...side, left: 20, right: 0 },
  right: { ...side, left: 0, right: 20, justifyContent: 'flex-end' },
  product: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
