/** Puts the settings of the debug modals back; draws nothing. */
export const Renderless__SettingsResetter = () => null;
