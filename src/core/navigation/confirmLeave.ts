import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. Returns true to keep the screen open, for example
 * to ask the patient about unsaved input. In that case, call `continueNavigation` when the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** Opens the screen of the pressed link or notification. Only set while `confirmLeaveAndNavigate` runs. */
let openPressedLink: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        // Ignore other ways to leave, such as the back button.
        if (!openPressedLink) return;
        const isPostponed = handleLeave(openPressedLink);
        if (isPostponed) event.preventDefault();
      }),
    [navigation],
  );
}

/**
 * Calls `navigate`, which opens the screen of a pressed link or notification. If this would close a screen with
 * `useConfirmLeave`, that screen can stop the navigation, and call `navigate` again later.
 */
export function confirmLeaveAndNavigate(navigate: () => void): void {
  // The `beforeRemove` listener runs during `navigate`, and reads this variable.
  openPressedLink = navigate;
  try {
    navigate();
  } finally {
    openPressedLink = undefined;
  }
}
