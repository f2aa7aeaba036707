/**
 * React Native for the web ignores these keys on elements other than buttons, so the app presses these elements itself.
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

/** Excludes groups with `aria-activedescendant`, because they handle the arrow keys themselves. */
const radioGroupSelector = '[role="radiogroup"]:not([aria-activedescendant])';

const getEnabledRadios = (group: Element) => [
  ...group.querySelectorAll<HTMLElement>('[role="radio"]:not([aria-disabled="true"])'),
];

/**
 * Lets the Tab key stop only once in each radio group: at the focused radio button, or else at the selected or the
 * first one.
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
 * Moves the focus to another radio button, but doesn't select it, because selecting a radio button closes some sheets.
 * The user selects the button with the space key.
 */
function moveFocusInRadioGroup(event: KeyboardEvent) {
  const step = arrowKeySteps[event.key];
  const focusedRadio = event.target;
  if (!step || !(focusedRadio instanceof HTMLElement) || !focusedRadio.matches('[role="radio"]')) return;
  const group = focusedRadio.closest(radioGroupSelector);
  const radios = group ? getEnabledRadios(group) : [];
  if (!radios.length) return;
  event.preventDefault();
  // For the index -1, `at` returns the last radio button.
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

// When the Tab key reaches a partly hidden card, the browser doesn't scroll the whole card into view.
document.addEventListener('keyup', ({ key }) => {
  if (key === 'Tab') document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
});

/** `step` is 1 for the next value of a control, and -1 for the previous one. */
type StepHandler = (step: number) => void;

function createKeyboardProps(stepsByKey: Partial<Record<string, number>>, onStep: StepHandler): object {
  return {
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      const step = stepsByKey[event.key];
      if (!step) return;
      event.preventDefault();
      onStep(step);
    },
  };
}

export const getArrowKeyProps = (onStep: StepHandler) => createKeyboardProps({ ArrowUp: -1, ArrowDown: 1 }, onStep);

export const getSliderKeyProps = (onStep: StepHandler) =>
  createKeyboardProps({ ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }, onStep);
