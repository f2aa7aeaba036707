import { type ComponentType, type ReactNode, useContext, useEffect, useId, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { LiveRegion } from '@/components/text/LiveRegion';
import { Fading } from '@/components/widgets/motion/Fading';
import { useKeyboardHeight } from '@/platform/input/keyboard';

import { useIsFocused } from '../hooks/useIsFocused';
import { SnackBar } from './SnackBar';
import { useSnackbarData, useSnackbarFunctions } from './SnackbarContextProvider';
import type { SnackbarBodyProps } from './types';

type Props = {
  /** Makes this a named host, for messages with this `target`. Without it the host takes messages without a target. */
  id?: string;
  root?: boolean;
  position?: 'top' | 'bottom';
  pointerEvents?: 'auto' | 'none';
  component?: ComponentType<SnackbarBodyProps>;
  /** Takes over what the previous nameless host is showing. */
  willConsumeExisting?: boolean;
  /** It stands at the window's edge, and once it closes, the nameless host before it goes on with its message. */
  returnsMessage?: boolean;
  snackbarContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A place where messages show, just above or below its children. */
export function SnackbarConsumer({ children, snackbarContainerStyle, ...props }: Props) {
  const { visible, message, ...reports } = useHost(props);
  const position = props.position ?? message.position ?? 'top';
  const insets = useContext(SafeAreaInsetsContext);
  const covered = useKeyboardHeight();
  const isAtEdge = props.root || props.returnsMessage;
  const Body = props.component ?? message.component ?? SnackBar;

  const line = (
    <LiveRegion style={styles.line}>
      <Fading
        shown={visible}
        content={message}
        slideFrom={position === 'top' ? 12 : -12}
        style={[
          position === 'top' ? styles.above : styles.below,
          // At the window's edge the phone has a strip of its own, or its keyboard.
          isAtEdge && { marginBottom: covered || insets?.bottom },
          { pointerEvents: props.pointerEvents ?? message.pointerEvents ?? 'none' },
        ]}
        {...reports}
      >
        <Body {...message} containerStyle={[snackbarContainerStyle, message.containerStyle]} />
      </Fading>
    </LiveRegion>
  );
  return (
    <>
      {position === 'top' && line}
      {children}
      {position !== 'top' && line}
    </>
  );
}

/** Keeps the host open while its screen has the focus, and gives what it has to draw. */
function useHost({ id, root, willConsumeExisting, returnsMessage }: Props) {
  const snackbars = useSnackbarFunctions();
  const ownId = useId();
  const host = id ?? ownId;
  const isFocused = useIsFocused();
  const { isVisible: visible, data: message } = useSnackbarData(host);
  const [drawn, setDrawn] = useState(message);
  if (message && message !== drawn) setDrawn(message);

  useEffect(() => {
    if (!isFocused) return;
    snackbars.open(host, { named: !!id, root, takesOver: willConsumeExisting, returnsMessage });
    return () => snackbars.close(host);
  }, [snackbars, host, id, root, willConsumeExisting, returnsMessage, isFocused]);

  useEffect(() => {
    if (!visible || !message) return;
    snackbars.appeared(host);
    return () => snackbars.disappeared(host);
  }, [snackbars, host, visible, message]);

  return {
    visible,
    // A message that has left its host already is still drawn on its way out.
    message: message ?? drawn ?? {},
    onShown: () => snackbars.entered(host),
    onGone: () => snackbars.left(host),
  };
}

const edge = { position: 'absolute', left: 0, right: 0 } as const;

const styles = StyleSheet.create({
  line: { height: 0, width: '100%', zIndex: 100 },
  above: { ...edge, bottom: 0 },
  below: { ...edge, top: 0 },
});
