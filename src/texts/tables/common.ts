/*
 * Wording for empty lists, lost connections, app updates and other messages that belong to no
 * single feature.
 */
import type { TextTable } from '../TextTable';

/**
 * `satisfies` reports an entry that doesn't fit `TextTable`, yet leaves the inferred type with its
 * literal keys. An annotation such as `: TextTable` would lose them.
 */
export const common = {
  txt001: 'Tessaline',
  txt008: 'Consultations that you book will appear here',
  txt022: 'Share\nPage',
  txt074: 'Sorry, it seems you are offline. Please check your Internet connection.',
  txt075: 'Files from your doctors or lab tests will go here',
  txt138: 'No results. Please try another keyword.',
  txt172: 'Any ongoing services you’ve ordered or booked will appear here',
  txt216: 'Suggestion sent. Thank you very much!',
  txt285: 'Any services you previously ordered or booked will appear here',
  txt288: 'Doctors you’ve consulted with will appear here',
  txt295: 'Screenshot successfully saved to your Gallery/Photos',
  txt312: 'Messages for any services you’ve ordered or booked will appear here',
  txt314: 'Messages from your doctors will appear here',
  txt315: 'App Update Available',
  txt316: "Don't miss out on our new features! PRESS TO UPDATE NOW",
} satisfies TextTable;
