import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. Returns true to keep the screen open, for example
 * to ask the patient about unsaved input. `continueNavigation` then has to be called when the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** The function that `navigateUnlessPostponed` is calling at the moment, if any. */
let currentLinkNavigation: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        // `navigateUnlessPostponed` sets this variable while it opens the screen of a link or notification. Otherwise,
        // this screen closes for another reason, such as the back button.
        const continueNavigation = currentLinkNavigation;
        if (!continueNavigation) return;
        const isPostponed = handleLeave(continueNavigation);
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
  currentLinkNavigation = navigate;
  try {
    // If `navigate` closes a screen, the `beforeRemove` listener of that screen reads `currentLinkNavigation`.
    navigate();
  } finally {
    currentLinkNavigation = undefined;
  }
}
