/** The `history.state` of the extra entry that the app adds to the browser's history. */
const extraHistoryEntry = 'something to leave';

type Options = {
  /** Goes back in the app. Returns false if the app can't go back. */
  onPress: () => boolean;
  canGoBack: () => boolean;
};

/**
 * Lets the app handle the browser's back button. The app's screens have no URLs, so the button would leave the app.
 * While the app can go back, the browser's history has an extra entry, so the button only removes this entry.
 */
export function interceptBackButton({ onPress, canGoBack }: Options) {
  let isRemovingEntry = false;
  let updateTimer: ReturnType<typeof setTimeout> | undefined;

  function addOrRemoveEntry() {
    if (isRemovingEntry) return;
    const hasExtraEntry = history.state === extraHistoryEntry;
    const needsExtraEntry = canGoBack();
    if (hasExtraEntry === needsExtraEntry) return;
    if (!hasExtraEntry) {
      history.pushState(extraHistoryEntry, '');
      return;
    }
    isRemovingEntry = true;
    history.back();
  }

  window.addEventListener('popstate', () => {
    const wasCausedByApp = isRemovingEntry;
    isRemovingEntry = false;
    const hasGoneForward = history.state === extraHistoryEntry;
    const isBackButtonPress = !wasCausedByApp && !hasGoneForward;
    if (isBackButtonPress) {
      const hasGoneBackInApp = onPress();
      // The press has only removed the extra history entry of the app. Go back again to leave the app.
      if (!hasGoneBackInApp) return history.back();
    }
    addOrRemoveEntry();
  });

  return {
    /** Call this whenever the result of `canGoBack` may have changed. */
    addOrRemoveHistoryEntry() {
      clearTimeout(updateTimer);
      // Wait until the screen change has ended. During the change, `canGoBack` can be wrong.
      updateTimer = setTimeout(addOrRemoveEntry, 0);
    },
  };
}
