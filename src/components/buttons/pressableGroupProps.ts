/** Makes a card pressable all over while a screen reader and the keyboard reach the buttons on it. */
export const pressableGroupProps = { role: 'group', accessible: false, focusable: false } as const;
