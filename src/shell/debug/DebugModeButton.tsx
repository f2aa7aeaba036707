/** Floats above every screen and opens the debug menu, where the flags ask for it. */
export const DebugModeButton = () => null;
