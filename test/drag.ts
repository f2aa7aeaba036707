import userEvent from '@testing-library/user-event';

const at = (x: number, y: number) => ({ clientX: x, clientY: y, pageX: x, pageY: y });

/** Drags an element by so many points, as with a mouse. */
export const drag = (element: Element, right: number, down: number) =>
  userEvent.pointer([
    { keys: '[MouseLeft>]', target: element, coords: at(0, 0) },
    { target: element, coords: at(right, down) },
    { keys: '[/MouseLeft]', target: element, coords: at(right, down) },
  ]);

/** Pulls a list down by something in it, which refreshes it. */
export const pullDown = (element: Element) => drag(element, 0, 200);
