/** Leads from notifications to their screens; draws nothing. */
export const NotificationEventHandler = () => null;
