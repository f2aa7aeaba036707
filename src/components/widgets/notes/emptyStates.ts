import EmptyListDrawing from '@/assets/emptyStates/emptyList.svg';
import NoConsultationsDrawing from '@/assets/emptyStates/noConsultations.svg';
import NoDoctorsDrawing from '@/assets/emptyStates/noDoctors.svg';
import NoResultsDrawing from '@/assets/emptyStates/noResults.svg';
import OfflineDrawing from '@/assets/emptyStates/offline.svg';
import { Language } from '@/texts/Language';

import type { EmptyStateProps } from './EmptyState';

const EmptyStateConstants = {
  ServicesResults: 'Services Results',
  Files: 'Files',
  NoInternet: 'No Internet',
  OngoingServices: 'OngoingServices',
  PastServices: 'PastServices',
  Appointments: 'Appointments',
  Doctors: 'Doctors',
  LabRequests: 'LabRequests',
  MessagesDoctors: 'MessagesDoctors',
  MessagesServices: 'MessagesServices',
} as const;

type EmptyStateName = (typeof EmptyStateConstants)[keyof typeof EmptyStateConstants];

/**
 * Ready-made props of `EmptyState`. A screen can also pass its own text and a drawing from `src/assets/emptyStates/`.
 */
export const EmptyStateInfo: Record<EmptyStateName, EmptyStateProps> = {
  'Services Results': {
    type: 'centered',
    icon: NoResultsDrawing,
    textContent: Language.get('txt138'),
    contentStyle: { width: '100%' },
  },
  'No Internet': { icon: OfflineDrawing, textContent: Language.get('txt074') },
  OngoingServices: {
    icon: EmptyListDrawing,
    textContent: Language.get('txt172'),
    contentStyle: { alignItems: 'center' },
  },
  PastServices: {
    icon: EmptyListDrawing,
    textContent: Language.get('txt285'),
    contentStyle: { alignItems: 'center' },
  },
  Files: { icon: EmptyListDrawing, textContent: Language.get('txt075') },
  LabRequests: { icon: EmptyListDrawing, textContent: Language.get('txt159') },
  Appointments: { icon: NoConsultationsDrawing, textContent: Language.get('txt008') },
  Doctors: { icon: NoDoctorsDrawing, textContent: Language.get('txt288') },
  MessagesDoctors: { icon: NoDoctorsDrawing, textContent: Language.get('txt314') },
  MessagesServices: { icon: EmptyListDrawing, textContent: Language.get('txt312') },
};
