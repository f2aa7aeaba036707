import type { EmptyStateProps } from './EmptyState';

export const EmptyStateConstants = {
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

const nothing = { icon: () => null };

/** Ready-made props for `EmptyState`, by the values of `EmptyStateConstants`. */
export const EmptyStateInfo = Object.fromEntries(
  Object.values(EmptyStateConstants).map((name) => [name, nothing]),
) as unknown as Record<EmptyStateName, EmptyStateProps>;
