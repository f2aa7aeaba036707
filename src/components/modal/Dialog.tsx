import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Modal, type ModalProps, View, type ViewProps } from 'react-native';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { notifyScreenChange } from '@/platform/input/DoubleTapGuard';
import { getFocusedElement, labelByContent, restoreFocus, trapFocus } from '@/platform/input/focus';

type DialogProps = ViewProps & {
  /** What a screen reader calls it; the first heading inside by default. */
  label?: string;
  /** False while it fades out. */
  isOpen?: boolean;
};

/** Takes the focus, makes all else inert and gives the focus back. Its backdrop belongs inside, to stay pressable. */
export function Dialog({ label, isOpen = true, ...rest }: DialogProps) {
  const ref = useDialog(label, isOpen);
  return <View ref={ref} role="dialog" aria-modal aria-label={label} {...rest} />;
}

type DialogWindowProps = Pick<ModalProps, 'animationType'> & {
  label?: string;
  /** For the back key. */
  onClose: () => void;
  /** For when a call, or any other screen, opens: the window would lie over that, too. As `onClose` by default. */
  onCovered?: () => void;
  children?: ReactNode;
};

/** A dialog over the whole app, wherever it stands in the tree. It is open for as long as it is drawn. */
export function DialogWindow({ label, onClose, onCovered = onClose, ...rest }: DialogWindowProps) {
  const ref = useDialog(label, true);
  useBackKey(() => void onClose());
  const isFocused = useIsFocused();
  const giveWay = useEffectEvent(onCovered);
  useEffect(() => {
    if (!isFocused) giveWay();
  }, [isFocused]);
  return <Modal ref={ref} transparent statusBarTranslucent aria-label={label} onRequestClose={onClose} {...rest} />;
}

function useDialog(label: string | undefined, isOpen: boolean) {
  const [view, setView] = useState<unknown>();
  // Asked before a field inside can take the focus.
  const [opener] = useState(getFocusedElement);
  const holdsFocus = useIsFocused() && isOpen;

  useLayoutEffect(() => (label ? undefined : labelByContent(view)), [view, label]);
  useEffect(() => (holdsFocus ? trapFocus(view) : undefined), [view, holdsFocus]);
  useEffect(() => (isOpen ? () => restoreFocus(opener) : undefined), [isOpen, opener]);
  useLayoutEffect(() => {
    if (!isOpen) return;
    notifyScreenChange();
    return notifyScreenChange;
  }, [isOpen]);
  return setView;
}
