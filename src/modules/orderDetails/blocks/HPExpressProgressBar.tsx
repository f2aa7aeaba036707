import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';

export const Steps = [
  { id: HPExpressScreenNames.hpExpressIndex, label: 'Service' },
  { id: HPExpressScreenNames.hpExpressPatients, label: 'Patients' },
  { id: HPExpressScreenNames.hpExpressBooking, label: 'Booking' },
  { id: HPExpressScreenNames.hpExpressSummary, label: 'Summary' },
  { id: 'choose', label: 'Review' },
];

/** Pass either the id of the current step or its index. */
export function HPExpressProgressBar({ currentID, currentStep = -1 }: { currentID?: string; currentStep?: number }) {
  const currentIndex = currentID ? Steps.findIndex(({ id }) => id === currentID) : currentStep;
  return <StepByStepProgress steps={Steps} currentStep={currentIndex} />;
}
