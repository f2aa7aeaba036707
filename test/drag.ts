import userEvent from '@testing-library/user-event';

/** Drags an element by so many points, as with a mouse. */
export const drag = (element: Element, right: number, down: number) =>
  userEvent.pointer([
    { keys: '[MouseLeft>]', target: element, coords: { clientX: 0, clientY: 0 } },
    { target: element, coords: { clientX: right, clientY: down } },
    { keys: '[/MouseLeft]', target: element, coords: { clientX: right, clientY: down } },
  ]);

/** Pulls a list down by something in it, which refreshes it. */
export const pullDown = (element: Element) => drag(element, 0, 200);
