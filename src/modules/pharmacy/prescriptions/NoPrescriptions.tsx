import { EmptyState, type EmptyStateProps } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';

export const NoPrescriptions = (props: Partial<EmptyStateProps>) => (
  <EmptyState
    {...EmptyStateInfo.Files}
    type="centered"
    textContent="Prescriptions from your doctors will appear here."
    {...props}
  />
);
