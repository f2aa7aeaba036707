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

/** Those of a group that moves its own mark, such as a date's, aren't stops. */
const groups = '[role="radiogroup"]:not([aria-activedescendant])';
const radiosIn = (group: Element) => [
  ...group.querySelectorAll<HTMLElement>('[role="radio"]:not([aria-disabled="true"])'),
];

/** Before the Tab key moves on: a group is one stop, at the button that has the focus, the chosen or the first one. */
function setStops() {
  for (const group of document.querySelectorAll(groups)) {
    const radios = radiosIn(group);
    const stop = [':focus', '[aria-checked="true"]', '*'].map((which) => radios.find((it) => it.matches(which)));
    for (const radio of radios) radio.tabIndex = radio === stop.find(Boolean) ? 0 : -1;
  }
}

const ways: Partial<Record<string, number>> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

/** To choose is left to the blank key: a choice may close its sheet. */
function moveInGroup(event: KeyboardEvent) {
  const way = ways[event.key];
  const radio = event.target;
  if (!way || !(radio instanceof HTMLElement) || !radio.matches('[role="radio"]')) return;
  const radios = radiosIn(radio.closest(groups) ?? radio);
  if (!radios.length) return;
  event.preventDefault();
  radios.at((radios.indexOf(radio) + way) % radios.length)?.focus();
}

document.addEventListener('keydown', (event) => (event.key === 'Tab' ? setStops() : moveInGroup(event)), {
  capture: true,
});

/** By itself the browser shows no more than the edge of a card that lies beside the last one. */
document.addEventListener('keyup', ({ key }) => {
  if (key === 'Tab') document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
});

type Keys = (turn: (step: number) => void) => object;

const keysFor =
  (steps: Partial<Record<string, number>>): Keys =>
  (turn) => ({
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key];
      if (!step) return;
      event.preventDefault();
      turn(step);
    },
  });

/** The properties of a view that the up and down arrows turn, by -1 and 1. */
export const getArrowKeyProps = keysFor({ ArrowUp: -1, ArrowDown: 1 });

/** Those of a slider: up and right raise it by 1, down and left lower it. */
export const getSliderKeyProps = keysFor({ ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 });
