import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';

export const Steps = [
  { id: HPExpressScreenNames.hpExpressIndex, label: 'Service' },
  { id: HPExpressScreenNames.hpExpressPatients, label: 'Patients' },
  { id: HPExpressScreenNames.hpExpressBooking, label: 'Booking' },
  { id: HPExpressScreenNames.hpExpressSummary, label: 'Summary' },
  { id: 'choose', label: 'Review' },
];

export const HPExpressProgressBar = ({ currentID, currentStep = -1 }: { currentID?: string; currentStep?: number }) => (
  <StepByStepProgress
    steps={Steps}
    currentStep={currentID ? Steps.findIndex(({ id }) => id === currentID) : currentStep}
  />
);
