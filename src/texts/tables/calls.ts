import { rich, str } from '../rich';
import type { TextTable } from '../TextTable';

export const calls = {
  txt894: 'Your call has ended',
  txt895: 'Call Again',
  txt898: 'Poor connection. Trying to reconnect...',
  txt899: 'Decline',
  txt900: 'Answer',
  txt903: rich('Title1', 'Dr. ', str(0), ' is trying to call you'),
  txt904:
    'We need your permission to use your camera and microphone. Please go to your phone’s settings and enable camera and microphone for teleconsultations.',
  txt905: 'Go to Settings',
  txt906: rich('Title1', 'Calling Dr. ', str(0)),
  txt907: 'Mute',
  txt908: 'Unmute',
  txt909: 'Turn Camera On',
  txt910: 'Turn Camera Off',
  txt912: 'Switch Camera',
} satisfies TextTable;
