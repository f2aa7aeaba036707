/*
 * Wording for an incoming call and for the camera and microphone permission it needs. Checking
 * with `satisfies` keeps the exact keys in the type.
 */
import { createRichText, stringArg } from '../rich';
import type { TextTable } from '../TextTable';

export const calls = {
  txt899: 'Decline',
  txt900: 'Answer',
  txt903: createRichText('Title1', 'Dr. ', stringArg(0), ' is trying to call you'),
  txt904:
    'We need your permission to use your camera and microphone. Please go to your phone’s settings and enable camera and microphone for teleconsultations.',
  txt905: 'Go to Settings',
} satisfies TextTable;
