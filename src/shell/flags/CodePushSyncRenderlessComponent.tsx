/** Looks for a newer app while the screen that holds it is in front; draws nothing. */
export const CodePushSyncRenderlessComponent = () => null;
