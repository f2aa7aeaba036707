import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Called when a link or a notification is about to close the screen. Returns true to keep the screen open, for example
 * to ask the patient about unsaved input. In that case, call `continueNavigation` when the screen can close.
 */
type LeaveHandler = (continueNavigation: () => void) => boolean;

/** The function that `confirmLeaveAndNavigate` is calling. Undefined at all other times. */
let currentNavigate: (() => void) | undefined;

/** Calls the handler before a link or a notification closes this screen. */
export function useConfirmLeave(onLeave: LeaveHandler): void {
  const navigation = useNavigation();
  const handleLeave = useEffectEvent(onLeave);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        // Only links and notifications set `currentNavigate`. The back button, for example, doesn't set it.
        const continueNavigation = currentNavigate;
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
export function confirmLeaveAndNavigate(navigate: () => void): void {
  currentNavigate = navigate;
  try {
    // Before a screen closes, its `beforeRemove` listener can stop this call, and repeat `currentNavigate` later.
    navigate();
  } finally {
    currentNavigate = undefined;
  }
}
