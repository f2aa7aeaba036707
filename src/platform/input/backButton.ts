/** Marks the entry of the browser's history that the back button may use up. */
const mark = 'something to leave';

/**
 * Gives the browser's back button to the app. Screens have no addresses, so one more entry lies on top of the page's
 * own for as long as there is something to leave; without it the button leaves the page.
 */
export function followBackButton(press: () => boolean, hasSomethingToLeave: () => boolean) {
  let isRemoving = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function adjust() {
    if (isRemoving) return;
    const isMarked = history.state === mark;
    if (hasSomethingToLeave() === isMarked) return;
    if (!isMarked) return history.pushState(mark, '');
    isRemoving = true;
    history.back();
  }

  window.addEventListener('popstate', () => {
    const wasPressed = !isRemoving && history.state !== mark;
    isRemoving = false;
    if (wasPressed && !press()) history.back();
    else adjust();
  });

  return {
    /** A screen may be about to take over from another one, so only what remains of it all counts. */
    check() {
      clearTimeout(timer);
      timer = setTimeout(adjust, 0);
    },
  };
}
