/**
 * Selectors for the elements that the Enter key and the space key activate. React Native for the web only handles these
 * keys for buttons.
 */
const selectorsByKey: Partial<Record<string, string>> = {
  Enter: '[role="link"]:not([href])',
  ' ': ':is([role="checkbox"], [role="radio"], [role="switch"], [role="tab"]):not(input, button)',
};

function pressFocusedElement(event: KeyboardEvent) {
  const pressableSelector = selectorsByKey[event.key];
  const focusedElement = event.target;
  if (!pressableSelector || !(focusedElement instanceof HTMLElement) || !focusedElement.matches(pressableSelector))
    return;
  event.preventDefault();
  event.stopPropagation();
  if (!event.repeat) focusedElement.click();
}
document.addEventListener('keydown', pressFocusedElement, { capture: true });

/**
 * Excludes groups with `aria-activedescendant`, because they handle the arrow keys themselves. An example is the
 * scrollable list of days in a date field.
 */
const radioGroupSelector = '[role="radiogroup"]:not([aria-activedescendant])';

const getEnabledRadios = (group: Element) => [
  ...group.querySelectorAll<HTMLElement>('[role="radio"]:not([aria-disabled="true"])'),
];

/**
 * Makes each radio group a single stop for the Tab key. The stop is the focused radio button, or else the selected one,
 * or else the first one.
 */
function updateTabStops() {
  for (const group of document.querySelectorAll(radioGroupSelector)) {
    const radios = getEnabledRadios(group);
    const focusedRadio = radios.find((radio) => radio.matches(':focus'));
    const selectedRadio = radios.find((radio) => radio.matches('[aria-checked="true"]'));
    const tabStop = focusedRadio ?? selectedRadio ?? radios[0];
    for (const radio of radios) radio.tabIndex = radio === tabStop ? 0 : -1;
  }
}

const arrowKeySteps: Partial<Record<string, number>> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

/**
 * Moves the focus to another radio button. Doesn't select this button, because some sheets close when the user selects
 * one of their radio buttons. The user selects the button with the space key.
 */
function moveFocusInRadioGroup(event: KeyboardEvent) {
  const step = arrowKeySteps[event.key];
  const focusedRadio = event.target;
  if (!step || !(focusedRadio instanceof HTMLElement) || !focusedRadio.matches('[role="radio"]')) return;
  const group = focusedRadio.closest(radioGroupSelector);
  const radios = group ? getEnabledRadios(group) : [];
  if (!radios.length) return;
  event.preventDefault();
  // A step back from the first radio button leads to the index -1, for which `at` returns the last radio button.
  const newIndex = (radios.indexOf(focusedRadio) + step) % radios.length;
  radios.at(newIndex)?.focus();
}

document.addEventListener(
  'keydown',
  (event) => {
    if (event.key === 'Tab') updateTabStops();
    else moveFocusInRadioGroup(event);
  },
  { capture: true },
);

// When the Tab key reaches a card next to the visible ones, the browser only scrolls the edge of the card into view.
// This listener scrolls the whole card into view.
document.addEventListener('keyup', ({ key }) => {
  if (key === 'Tab') document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
});

/** Selects the next value of a control if `step` is 1, or the previous value if it is -1. */
type StepHandler = (step: number) => void;

/** Returns props for a control whose value changes when the user presses one of the keys in `valueStepsByKey`. */
function createKeyProps(valueStepsByKey: Partial<Record<string, number>>, onStep: StepHandler): object {
  return {
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      const step = valueStepsByKey[event.key];
      if (!step) return;
      event.preventDefault();
      onStep(step);
    },
  };
}

export const getArrowKeyProps = (onStep: StepHandler) => createKeyProps({ ArrowUp: -1, ArrowDown: 1 }, onStep);

export const getSliderKeyProps = (onStep: StepHandler) =>
  createKeyProps({ ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }, onStep);
