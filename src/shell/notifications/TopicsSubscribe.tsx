/** Lets the phone receive what is sent to everybody with its system and version; draws nothing. */
export const TopicsSubscribe = () => null;
