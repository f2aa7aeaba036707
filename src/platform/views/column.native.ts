/** The distance between the left edges of the window and the app. */
export const getAppOffsetLeft = () => 0;
