/** Leads from links to their screens; draws nothing. */
export const Renderless__DynamicLinks = () => null;
