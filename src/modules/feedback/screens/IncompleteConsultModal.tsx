/*
 * Lets the patient pick one reason for a missed consultation, and routes the answer by that
 * reason. The radio form holds the selection, and `selectedReason` is derived from it on each
 * render. `handleSubmit` either sends the reason through `submitReason`, or passes its number to
 * `FormScreen`, where the rest is asked. Both paths carry the `surveyid` from the route params.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ScreenProps } from '@/core/navigation/Route';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { FormComponent } from '@/modules/forms/FormComponent';
import { useFormItems } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { navigateToAppointments, showResult } from '../leaveFeedback';
import { emptyDoctorFeedback, emptySkippedFeedback, ReasonsOptions, ReasonsOptionsKeys } from '../missedReasons';
import { submitSurveyData } from '../service';
import { ModalCard } from './ModalCard';

/**
 * Asks why a consultation didn't take place. If the consultation was rescheduled, sends the answer immediately. For any
 * other reason, opens a form with more questions.
 */
export function IncompleteConsultModal({ route: { params } }: ScreenProps<'Modal__IncompleteConsultModal'>) {
  const navigation = useNavigation();
  const route = useRoute();
  const { surveyid } = params;
  const form = useFormItems(
    () => [{ id: 'incompleteReasons', type: 'radio', options: ReasonsOptions, validatorMessageOnly: true }],
    'consultForm',
  );
  // The form stores the `id` of the chosen option, not its number. Until the patient chooses, this
  // is undefined.
  const selectedReason = ReasonsOptions.find(({ id }) => id === form.items.incompleteReasons?.value);

  const [submitReason] = useAsyncAction(async (consultationincompletereason: number) => {
    // Rescheduling opens no follow-up form, so both sets of empty answers go along with the
    // reason, which is 3 here.
    const answers = { consultationincompletereason, ...emptySkippedFeedback, ...emptyDoctorFeedback };
    try {
      await submitSurveyData(surveyid, answers);
    } catch {
      // `submitSurveyData` has already logged a failed request. Returning here skips the success
      // message and the navigation, so the patient can submit again.
      return showResult('error', Language.get('txt691'));
    }
    showResult('success', Language.get('txt703'));
    // `route` identifies this modal for the wait. The appointments open only if the wait ends with
    // a truthy result.
    if (await waitUntilFocusedOrClosed(route)) navigateToAppointments();
  });

  const handleSubmit = () => {
    // The Submit button keeps its handler while it is styled as disabled, so a press without a
    // selection has to be ignored here.
    if (!selectedReason) return;
    if (selectedReason.id === ReasonsOptionsKeys.Rescheduled) {
      void submitReason(selectedReason.value);
      return;
    }
    // For example, `doctor_no_show` opens `NoDoctorFeedback` with reason 1, and `patient_skipped`
    // opens `SkippedConsultFeedback` with reason 2.
    const isDoctorNoShow = selectedReason.id === ReasonsOptionsKeys.DoctorNoShow;
    const formType = isDoctorNoShow ? 'NoDoctorFeedback' : 'SkippedConsultFeedback';
    navigation.navigate('FormScreen', { formType, reason: selectedReason.value, surveyid });
  };

  return (
    <ModalCard contentStyle={styles.content}>
      <Headings heading={Language.get('txt692')} containerStyle={styles.question} />
      <FormComponent {...form.props} />
      <View style={styles.buttons}>
        <Button title="Back" xClass="btn004Unselected" onPress={() => navigation.goBack()} />
        <Button title="Submit" xClass={selectedReason ? 'btn004Blue' : 'btn004BlueDisabled'} onPress={handleSubmit} />
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 25 },
  question: { marginBottom: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 15, marginTop: 15 },
});
