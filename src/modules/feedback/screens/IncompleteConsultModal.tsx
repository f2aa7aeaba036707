import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import type { ScreenProps } from '@/core/navigation/Route';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { FormComponent } from '@/modules/forms/FormComponent';
import { useFormItems } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import { navigateToAppointments, tell } from '../outcomes';
import { nothingOnAttending, nothingToImprove, ReasonsOptions, ReasonsOptionsKeys } from '../reasons';
import { submitSurveyData } from '../service';
import { ModalCard } from './ModalCard';

/** Asks why a consultation didn't take place. Only a rescheduled one needs no further word. */
export function IncompleteConsultModal({ route: { params } }: ScreenProps<'Modal__IncompleteConsultModal'>) {
  const navigation = useNavigation();
  const route = useRoute();
  const { surveyid } = params;
  const form = useFormItems(
    () => [{ id: 'incompleteReasons', type: 'radio', options: ReasonsOptions, validatorMessageOnly: true }],
    'consultForm',
  );
  const chosen = ReasonsOptions.find(({ id }) => id === form.items.incompleteReasons?.value);

  const [send] = useAsyncAction(async (consultationincompletereason: number) => {
    try {
      await submitSurveyData(surveyid, { consultationincompletereason, ...nothingOnAttending, ...nothingToImprove });
    } catch {
      return tell('error', Language.get('txt691'));
    }
    tell('success', Language.get('txt703'));
    if (await waitForFocus(route)) navigateToAppointments();
  });

  const submit = () => {
    if (!chosen) return;
    if (chosen.id === ReasonsOptionsKeys.Rescheduled) return void send(chosen.value);
    const formType = chosen.id === ReasonsOptionsKeys.DoctorNoShow ? 'NoDoctorFeedback' : 'SkippedConsultFeedback';
    navigation.navigate('FormScreen', { formType, reason: chosen.value, surveyid });
  };

  return (
    <ModalCard contentStyle={styles.content}>
      <Headings heading={Language.get('txt692')} containerStyle={styles.question} />
      <FormComponent {...form.props} />
      <View style={styles.buttons}>
        <Button title="Back" xClass="btn004Unselected" onPress={() => navigation.goBack()} />
        <Button title="Submit" xClass={chosen ? 'btn004Blue' : 'btn004BlueDisabled'} onPress={submit} />
      </View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 25 },
  question: { marginBottom: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 15, marginTop: 15 },
});
