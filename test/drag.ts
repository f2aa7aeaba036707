import userEvent from '@testing-library/user-event';

const createCoords = (x: number, y: number) => ({ clientX: x, clientY: y, pageX: x, pageY: y });

/** Drags an element to the right and down with the mouse. Both distances are in pixels. */
export const drag = (element: Element, distanceRight: number, distanceDown: number) =>
  userEvent.pointer([
    { keys: '[MouseLeft>]', target: element, coords: createCoords(0, 0) },
    { target: element, coords: createCoords(distanceRight, distanceDown) },
    { keys: '[/MouseLeft]', target: element, coords: createCoords(distanceRight, distanceDown) },
  ]);

/** Pulls down the list that contains the element, which refreshes the list. */
export const pullDown = (element: Element) => drag(element, 0, 200);
