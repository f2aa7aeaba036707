/** Names this installation; draws nothing. */
export const UUIDCache = () => null;
