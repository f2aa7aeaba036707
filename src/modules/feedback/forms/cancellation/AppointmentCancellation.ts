import { openTab } from '@/core/navigation/openTab';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { cancelAppointmentRequest } from '@/modules/appointments/booking';
import { CancelAppointmentResultStates } from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { askWhatHappened } from '../items';
import { CancellationForm, type CancellationWords, reason } from './CancellationForm';

export class AppointmentCancellation extends CancellationForm<'AppointmentCancellation'> {
  static subject = ['requestid'];

  protected id = this.context.props.route.params.requestid;
  protected words: CancellationWords = {
    question: Language.get('txt706'),
    reasons: [
      reason('change_date', 'txt725'),
      reason('change_doctor', 'txt726'),
      reason('doctor_no_response', 'txt727', 'txt859'),
      reason('expensive', 'txt728'),
    ],
    placeholder: askWhatHappened,
    cancel: 'CANCEL Consultation',
    keep: 'KEEP CONSULTATION',
    confirmation: { heading: Language.get('txt708') },
    success: 'Successfully cancelled the appointment',
    failure: 'Sorry, there was an error with cancelling your consultation request. Please try again.',
  };

  protected async cancel(why: string) {
    const { _eventType, requestid = '', token = '' } = this.context.props.route.params;
    const record = getValidRecord(token);
    const result = await cancelAppointmentRequest(_eventType, requestid, why, record);
    return result === CancelAppointmentResultStates.SUCCESS;
  }

  protected leave() {
    openTab();
  }
}
