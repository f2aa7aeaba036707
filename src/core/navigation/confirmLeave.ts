import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. To keep the screen open for now, for example to
 * ask the patient about unsaved input, the handler returns true. The handler then has to call `continueNavigation` when
 * the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** Opens the screen of a pressed link or notification. Only set while `navigateUnlessPostponed` calls this function. */
let openLinkedScreen: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (!openLinkedScreen) return;
        const isPostponed = handleLeave(openLinkedScreen);
        if (isPostponed) event.preventDefault();
      }),
    [navigation],
  );
}

/**
 * Calls `navigate`, which opens the screen of a pressed link or notification. If this would close a screen with
 * `useConfirmLeave`, that screen can postpone the navigation.
 */
export function navigateUnlessPostponed(navigate: () => void): void {
  openLinkedScreen = navigate;
  try {
    // If `navigate` closes a screen, the `beforeRemove` listener of that screen reads `openLinkedScreen`.
    navigate();
  } finally {
    openLinkedScreen = undefined;
  }
}
