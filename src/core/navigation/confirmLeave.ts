import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. Returns true to keep the screen open, for example
 * to ask the patient about unsaved input. In that case, call `continueNavigation` when the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** Opens the screen of the pressed link or notification. Only set while `confirmLeaveAndNavigate` runs. */
let openLinkedScreen: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        // This variable is only set for links and notifications. Ignore everything else, such as the back button.
        if (!openLinkedScreen) return;
        const isPostponed = handleLeave(openLinkedScreen);
        if (isPostponed) event.preventDefault();
      }),
    [navigation],
  );
}

/**
 * Calls `navigate` to open the screen of a pressed link or notification. An open form with `useConfirmLeave` can
 * prevent this, ask the patient about unsaved input, and then call `navigate` again.
 */
export function confirmLeaveAndNavigate(navigate: () => void): void {
  // The `beforeRemove` listener runs during `navigate`, and reads this variable.
  openLinkedScreen = navigate;
  try {
    navigate();
  } finally {
    openLinkedScreen = undefined;
  }
}
