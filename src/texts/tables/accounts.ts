import { createRichText, link, numberArg, span, stringArg } from '../rich';
import type { TextTable } from '../TextTable';

export const accounts = {
  txt030: 'Mobile No. Verification',
  txt332: 'Consent Form',
  txt333: 'Accept',
  txt341: createRichText(['Body3', 'gray400'], 'Type the 6-digit code sent to ', span('dodgerBlue', stringArg(0))),
  txt342: createRichText(['Body1', 'gray400'], 'Code should arrive in ', numberArg(0)),
  txt376: 'Invalid code. Please try again.',
  txt377: 'No code received?',
  txt572: 'Enter Code',
  txt575: 'Submit',
  txt595: 'The code you entered is invalid.',
  txt598: 'Resend now',
  txt599: 'An error occurred. Please try again later.',
  txt600:
    'The profile you are attempting\nto claim does not have any contact details.\nPlease contact your doctor about this.',
  txt617: 'The code has been resent.',
  txt618: 'The code cannot be resent. Please try again. ',
  txt640: 'Delete Tessaline account?',
  txt641: 'WARNING: You will lose all your patient files and history.',
  txt642: 'Yes, delete',
  txt644: 'Delete Tessaline Account',
  txt953: 'Email Verification',
  txt1185: 'Enter the last 8 characters\nfrom the invite code link you received',
  txt1186: createRichText('Body5', 'Need Help? Click ', link('$1', 'here')),
  txt1187: 'Enter the 8 characters here',
} satisfies TextTable;
