/** How far from the window's left edge the app begins. */
export const getAppLeft = () => 0;
