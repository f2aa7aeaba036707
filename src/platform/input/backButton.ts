/** The `history.state` of the extra entry in the browser's history. */
const extraEntry = 'something to leave';

type Options = {
  /** Goes back in the app. Returns false if there was nothing to go back from. */
  onPress: () => boolean;
  canGoBack: () => boolean;
};

/**
 * Lets the app handle the browser's back button. The app's screens have no URLs, so the button would leave the app.
 * While the app can go back, the browser's history has one extra entry, and the button only removes that entry.
 */
export function interceptBackButton({ onPress, canGoBack }: Options) {
  let isRemovingEntry = false;
  let updateTimer: ReturnType<typeof setTimeout> | undefined;

  function addOrRemoveEntry() {
    if (isRemovingEntry) return;
    const hasExtraEntry = history.state === extraEntry;
    const needsExtraEntry = canGoBack();
    if (hasExtraEntry === needsExtraEntry) return;
    if (!hasExtraEntry) {
      history.pushState(extraEntry, '');
      return;
    }
    isRemovingEntry = true;
    history.back();
  }

  window.addEventListener('popstate', () => {
    // The event also fires when `addOrRemoveEntry` removes the entry, and when the user goes forward to the entry.
    const isButtonPress = !isRemovingEntry && history.state !== extraEntry;
    isRemovingEntry = false;
    if (isButtonPress) {
      const hasGoneBack = onPress();
      // The button has only removed the extra entry. Going back once more leaves the app.
      if (!hasGoneBack) return history.back();
    }
    addOrRemoveEntry();
  });

  return {
    /** Call this whenever the result of `canGoBack` may have changed. */
    updateHistory() {
      clearTimeout(updateTimer);
      // Wait until the current screen change has ended. While one screen replaces another, `canGoBack` can be wrong.
      updateTimer = setTimeout(addOrRemoveEntry, 0);
    },
  };
}
