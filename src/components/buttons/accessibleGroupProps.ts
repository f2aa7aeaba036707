/** For a pressable card that contains buttons. Screen readers and the keyboard skip the card and reach the buttons. */
export const accessibleGroupProps = { role: 'group', accessible: false, focusable: false } as const;
