import { StepByStepProgress } from '@/components/widgets/StepByStepProgress';

import { getBookingSteps } from '../../bookingSteps';
import type { Details } from './setUp';

/** The booking form's steps, arrived at the last. */
export function Steps({ details: { data, hmo } }: { details: Details }) {
  const steps = getBookingSteps(data._eventType ?? data.matchtype, hmo);
  return <StepByStepProgress steps={steps} currentStep={steps.length - 1} />;
}
