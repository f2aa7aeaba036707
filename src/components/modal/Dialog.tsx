import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { Modal, type ModalProps, View, type ViewProps } from 'react-native';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { ignorePressesForPreviousScreen } from '@/platform/input/DoubleTapGuard';
import { getFocusedElement, labelByContent, restoreFocus, trapFocus } from '@/platform/input/focus';

type DialogProps = ViewProps & {
  /** Name of the dialog for screen readers. Defaults to the first heading in the dialog. */
  label?: string;
  /** Set this to false while the dialog fades out. */
  isOpen?: boolean;
};

/**
 * Keeps the focus inside the open dialog. When the dialog closes, the focus returns to the previous element. Views
 * outside the open dialog can't be pressed, so render a backdrop that closes the dialog inside this component.
 */
export function Dialog({ label, isOpen = true, ...viewProps }: DialogProps) {
  const setDialogView = useDialogView({ label, isDialogOpen: isOpen });
  return <View ref={setDialogView} role="dialog" aria-modal aria-label={label} {...viewProps} />;
}

type DialogWindowProps = Pick<ModalProps, 'animationType'> & {
  label?: string;
  /** Called when the user presses the back key. */
  onClose: () => void;
  /**
   * Called when another screen opens, for example for an incoming call. Must close the dialog, because the dialog would
   * cover that screen. Defaults to `onClose`.
   */
  onScreenCovered?: () => void;
  children?: ReactNode;
};

/** A dialog on top of the whole app. To close the dialog, stop rendering this component. */
export function DialogWindow({ label, onClose, onScreenCovered = onClose, ...modalProps }: DialogWindowProps) {
  const setDialogView = useDialogView({ label, isDialogOpen: true });
  // `useBackKey` also handles the browser's back button. The modal itself only handles Escape and a phone's back key.
  useBackKey(() => {
    onClose();
  });
  const isScreenFocused = useIsFocused();
  const handleScreenCovered = useEffectEvent(onScreenCovered);
  useEffect(() => {
    if (!isScreenFocused) handleScreenCovered();
  }, [isScreenFocused]);
  return (
    <Modal
      ref={setDialogView}
      transparent
      statusBarTranslucent
      aria-label={label}
      onRequestClose={onClose}
      {...modalProps}
    />
  );
}

/** Handles the focus, the label and double presses of a dialog. Returns the ref callback for the dialog's view. */
function useDialogView({ label, isDialogOpen }: { label: string | undefined; isDialogOpen: boolean }) {
  const [dialogView, setDialogView] = useState<unknown>();
  // Get the focused element during the first render, before a field in the dialog takes the focus.
  const [previouslyFocusedElement] = useState(getFocusedElement);
  const isScreenFocused = useIsFocused();
  // If another screen covers the open dialog, the focus must be able to move to that screen.
  const shouldTrapFocus = isScreenFocused && isDialogOpen;

  useLabelByContent(dialogView, label);
  useEffect(() => {
    if (!shouldTrapFocus) return;
    return trapFocus(dialogView);
  }, [dialogView, shouldTrapFocus]);
  useEffect(() => {
    if (!isDialogOpen) return;
    const handleClose = () => restoreFocus(previouslyFocusedElement);
    return handleClose;
  }, [isDialogOpen, previouslyFocusedElement]);
  useDoublePressGuard(isDialogOpen);
  return setDialogView;
}

/** Without a `label`, the first heading becomes the name of the dialog. */
function useLabelByContent(dialogView: unknown, label: string | undefined) {
  useLayoutEffect(() => {
    if (label) return;
    return labelByContent(dialogView);
  }, [dialogView, label]);
}

/** If a double press opens or closes the dialog, ignores the second press, which would land on something else. */
function useDoublePressGuard(isDialogOpen: boolean) {
  useLayoutEffect(() => {
    if (!isDialogOpen) return;
    ignorePressesForPreviousScreen();
    return () => ignorePressesForPreviousScreen();
  }, [isDialogOpen]);
}
