import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. Returns true to keep the screen open, for example
 * to ask the patient about unsaved input. In that case, call `continueNavigation` when the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** The navigation that `navigateUnlessPostponed` is running, if any. */
let currentLinkNavigation: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        // `currentLinkNavigation` is undefined if the screen doesn't close because of a link or notification, but
        // because of the back button, for example.
        const continueNavigation = currentLinkNavigation;
        if (!continueNavigation) return;
        const isPostponed = handleLeave(continueNavigation);
        if (isPostponed) event.preventDefault();
      }),
    [navigation],
  );
}

/**
 * Calls `navigate`, which opens the screen of a pressed link or notification. A screen with `useConfirmLeave` can
 * postpone the navigation if it would close the screen.
 */
export function navigateUnlessPostponed(navigate: () => void): void {
  currentLinkNavigation = navigate;
  try {
    // If `navigate` closes a screen, the `beforeRemove` listener of that screen reads `currentLinkNavigation`.
    navigate();
  } finally {
    currentLinkNavigation = undefined;
  }
}
