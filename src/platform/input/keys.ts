/** React Native for the web gives only buttons their keys. */
const pressedBy: Partial<Record<string, string>> = {
  Enter: '[role="link"]:not([href])',
  ' ': ':is([role="checkbox"], [role="radio"], [role="switch"], [role="tab"]):not(input, button)',
};

document.addEventListener(
  'keydown',
  (event) => {
    const [selector, { target }] = [pressedBy[event.key], event];
    if (!selector || !(target instanceof HTMLElement) || !target.matches(selector)) return;
    event.preventDefault();
    event.stopPropagation();
    if (!event.repeat) target.click();
  },
  { capture: true },
);

const steps: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };

/** The properties of a view that the up and down arrows turn, by -1 and 1. */
export const arrowKeys = (turn: (step: number) => void): object => ({
  tabIndex: 0,
  onKeyDown: (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    turn(step);
  },
});
