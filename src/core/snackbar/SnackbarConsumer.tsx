import { type ComponentType, type ReactNode, useContext, useEffect, useId, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { LiveRegion } from '@/components/text/LiveRegion';
import { FadeInOut } from '@/components/widgets/motion/FadeInOut';
import { useKeyboardHeight } from '@/platform/input/keyboard';

import { useIsFocused } from '../hooks/useIsFocused';
import { SnackBar } from './SnackBar';
import { useSnackbarData, useSnackbarFunctions } from './SnackbarContextProvider';
import type { SnackbarBodyProps } from './types';

type Props = {
  /**
   * If given, this component only shows messages whose `target` equals this id. Messages without a `target` appear at
   * the newest `SnackbarConsumer` without an `id`.
   */
  id?: string;
  /**
   * Set this at the root of the app. A root `SnackbarConsumer` only shows messages that no `SnackbarConsumer` of the
   * focused screen can show.
   */
  root?: boolean;
  position?: 'top' | 'bottom';
  pointerEvents?: 'auto' | 'none';
  component?: ComponentType<SnackbarBodyProps>;
  /** Takes over the visible message of another `SnackbarConsumer` when this one mounts. */
  willConsumeExisting?: boolean;
  /** For modals. When the modal closes, its visible message moves to the screen behind the modal. */
  isOverlay?: boolean;
  snackbarContainerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A place where messages appear: directly above or below the children. */
export function SnackbarConsumer({ children, snackbarContainerStyle, ...props }: Props) {
  const { isVisible, message, handleFadedIn, handleFadedOut } = useMessage(props);
  const position = props.position ?? message.position ?? 'top';
  const safeAreaInsets = useContext(SafeAreaInsetsContext);
  const keyboardHeight = useKeyboardHeight();
  const isAtWindowEdge = props.root || props.isOverlay;
  const MessageBody = props.component ?? message.component ?? SnackBar;

  const messageArea = (
    <LiveRegion style={styles.messageArea}>
      <FadeInOut
        isVisible={isVisible}
        content={message}
        hiddenOffset={position === 'top' ? 12 : -12}
        style={[
          position === 'top' ? styles.above : styles.below,
          // Keep the message above the keyboard, or above the system's bar if the keyboard is closed.
          isAtWindowEdge && { marginBottom: keyboardHeight || safeAreaInsets?.bottom },
          { pointerEvents: props.pointerEvents ?? message.pointerEvents ?? 'none' },
        ]}
        onShown={handleFadedIn}
        onHidden={handleFadedOut}
      >
        <MessageBody {...message} containerStyle={[snackbarContainerStyle, message.containerStyle]} />
      </FadeInOut>
    </LiveRegion>
  );
  return (
    <>
      {position === 'top' && messageArea}
      {children}
      {position !== 'top' && messageArea}
    </>
  );
}

/** Returns the message to show. The component only gets messages while its screen is focused. */
function useMessage({ id, root, willConsumeExisting, isOverlay }: Props) {
  const manager = useSnackbarFunctions();
  const generatedId = useId();
  const consumerId = id ?? generatedId;
  const isFocused = useIsFocused();
  const { isVisible, data: currentMessage } = useSnackbarData(consumerId);
  // A removed message is still fading out when `currentMessage` is already undefined, so keep the last message.
  const [lastMessage, setLastMessage] = useState(currentMessage);
  const hasNewMessage = currentMessage !== undefined && currentMessage !== lastMessage;
  if (hasNewMessage) setLastMessage(currentMessage);
  const renderedMessage = currentMessage ?? lastMessage ?? {};

  useEffect(() => {
    if (!isFocused) return;
    manager.registerConsumer(consumerId, { isNamed: !!id, isRoot: root, willConsumeExisting, isOverlay });
    return () => manager.unregisterConsumer(consumerId);
  }, [manager, consumerId, id, root, willConsumeExisting, isOverlay, isFocused]);

  useEffect(() => {
    if (!isVisible || !currentMessage) return;
    manager.handleMessageRendered(consumerId);
    return () => manager.handleMessageHiddenOrReplaced(consumerId);
  }, [manager, consumerId, isVisible, currentMessage]);

  return {
    isVisible,
    message: renderedMessage,
    handleFadedIn: () => manager.handleFadedIn(consumerId),
    handleFadedOut: () => manager.handleFadedOut(consumerId),
  };
}

const fullWidth = { position: 'absolute', left: 0, right: 0 } as const;

const styles = StyleSheet.create({
  messageArea: { height: 0, width: '100%', zIndex: 100 },
  above: { ...fullWidth, bottom: 0 },
  below: { ...fullWidth, top: 0 },
});
