/*
 * Greets the parent with the baby's name and, if there is one, the doctor. Both buttons log their
 * event and close the modal, but only "Next" then calls `onNext` from the modal's params, through
 * which the opener continues the tour. `useTourStep` supplies the baby, the doctor and the logger.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';

import { DoctorHeader } from '../DoctorHeader';
import { useTourStep } from './useTourStep';

type Params = { onNext: () => void };

/** The first step of the dashboard's tour. */
export const onboardingModal: ModalSettings<Params> = {
  name: 'Modal_BabyBook_Onboarding',
  component: Onboarding,
  label: 'Your baby book',
  containerProps: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', padding: 20, paddingBottom: 40 },
};

function Onboarding({ modal }: ModalContentProps<Params>) {
  const { baby, doctor, logStepEvent } = useTourStep({ stepName: 'babybook', pageId: 'first_page' });
  // If the name is empty, the sentence in the panel reads "your baby’s health records".
  const babyName = usePatientName(baby, 'firstName');

  function skipTour() {
    logStepEvent('skip');
    modal.close();
  }

  function goToNextStep() {
    // The modal closes before `onNext` runs, because the callback from `useTour` scrolls the
    // dashboard and shows a tooltip there, on the screen beneath this modal.
    logStepEvent('next');
    modal.close();
    modal.params.onNext();
  }

  return (
    <ModalPanel>
      <View style={styles.content}>
        {doctor && <DoctorHeader doctor={doctor} />}
        <Text xClass="Title1">Here's your baby book!</Text>
        <Text xClass="Paragraph1">I’ll be sharing {babyName || 'your baby'}’s health records with you here.</Text>
        <View style={styles.buttons}>
          <Button xClass={['btn004Unselected', 'flex', 'noMinWidth']} title="Skip" onPress={skipTour} />
          <Button xClass={['btn004Blue', 'flex', 'noMinWidth']} title="Next" onPress={goToNextStep} />
        </View>
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 6 },
});
