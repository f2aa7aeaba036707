/*
 * Each factory supplies only the fixed texts of a simple alert and ignores the screen that it
 * could receive.
 */
import type { AlertSettingsFactory } from '@/modules/modals/simpleAlert/types';
import { Language } from '@/texts/Language';

export const CurrentlyUnavailable: AlertSettingsFactory<'Quorvela__CurrentlyUnavailable'> = () => ({
  defaultData: { title: 'Access to the program is currently unavailable. Please try again later.' },
});

export const StillUnavailable: AlertSettingsFactory<'Quorvela__StillUnavailable'> = () => ({
  defaultData: { title: 'Access to the program is still unavailable. We’ll let you know once Quorvela is ready.' },
});

/**
 * Shows the same two texts as `quorvelaPrompt`, which uses them as heading and subheading.
 */
export const NotYetOpen: AlertSettingsFactory<'Quorvela__NotYetOpen'> = () => ({
  defaultData: { title: Language.get('txt749'), subtitle: Language.get('txt750') },
});
