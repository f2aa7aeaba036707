import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Asks where something would be lost, and only goes on after a yes. False when there is nothing to ask. */
type Ask = (goOn: () => void) => boolean;

/** The way of a link or a notification, while it is being gone. */
let way: (() => void) | undefined;

/** Has the form on this screen asked too when a link or a notification would close it. */
export function useConfirmLeave(ask: Ask): void {
  const navigation = useNavigation();
  const run = useEffectEvent(ask);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (way && run(way)) event.preventDefault();
      }),
    [navigation],
  );
}

/** Goes on, unless that would close a form which has something to ask first. */
export function leaveAfterConfirm(goOn: () => void): void {
  way = goOn;
  try {
    goOn();
  } finally {
    way = undefined;
  }
}
