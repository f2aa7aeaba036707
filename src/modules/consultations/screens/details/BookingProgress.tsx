import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';

import { getBookingSteps } from '../../bookingSteps';
import type { Details } from './createDetails';

/** Shows the progress bar of the booking form again, now at its last step. */
export function BookingProgress({ details: { data: consultation, hmo } }: { details: Details }) {
  const steps = getBookingSteps(consultation._eventType ?? consultation.matchtype, hmo);
  return <StepByStepProgress steps={steps} currentStep={steps.length - 1} />;
}
