/*
 * Supplies the texts, the request and the exit for one kind of cancellation, while
 * `CancellationForm` runs the flow. Once the patient has confirmed in the modal, the base class
 * passes the text of the chosen reason to `sendCancellation`. The returned boolean decides what
 * follows: true shows the success text and leads to `leaveForm`, false shows the failure text,
 * saves a draft and pops the form.
 */
import { openTab } from '@/core/navigation/openTab';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { cancelAppointmentRequest } from '@/modules/appointments/booking';
import { CancelAppointmentResultStates } from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { incidentPlaceholder } from '../items';
import { CancellationForm, type CancellationTexts, createReason } from './CancellationForm';

/**
 * Cancels a booking request that the clinic hasn't accepted yet. Accepted appointments are cancelled in
 * `ApptConfirmationCancelOrReschedule`.
 */
export class AppointmentCancellation extends CancellationForm<'AppointmentCancellation'> {
  static restartParams = ['requestid'];

  /**
   * Forms the end of the draft key, so that drafts for different requests don't overwrite each
   * other.
   */
  protected cancelledId = this.context.props.route.params.requestid;
  protected texts: CancellationTexts = {
    question: Language.get('txt706'),
    reasons: [
      createReason('change_date', 'txt725'),
      createReason('change_doctor', 'txt726'),
      createReason('doctor_no_response', 'txt727', 'txt859'),
      createReason('expensive', 'txt728'),
    ],
    placeholder: incidentPlaceholder,
    cancelButton: 'CANCEL Consultation',
    keepButton: 'KEEP CONSULTATION',
    confirmation: { heading: Language.get('txt708') },
    success: 'Successfully cancelled the appointment',
    failure: 'Sorry, there was an error with cancelling your consultation request. Please try again.',
  };

  protected async sendCancellation(reason: string) {
    const { _eventType: eventType, requestid = '', token: recordToken = '' } = this.context.props.route.params;
    const patientRecord = getPatientRecord(recordToken);
    const result = await cancelAppointmentRequest(eventType, requestid, reason, patientRecord);
    // Any other result code counts as a failure, just like a rejected promise, which `submitForm`
    // in the base class turns into false.
    return result === CancelAppointmentResultStates.SUCCESS;
  }

  protected leaveForm() {
    openTab();
  }
}
