import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';

import { getBookingSteps } from '../../bookingSteps';
import type { Details } from './createDetails';

/** Continues the progress bar of the booking form. The patient is now at the last step: the payment or health card. */
export function BookingProgress({ details: { data: consultation, hmo } }: { details: Details }) {
  const steps = getBookingSteps(consultation._eventType ?? consultation.matchtype, hmo);
  return <StepByStepProgress steps={steps} currentStep={steps.length - 1} />;
}
