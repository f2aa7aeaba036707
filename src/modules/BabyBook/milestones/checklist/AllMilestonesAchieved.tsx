/*
 * Defines the dialog that congratulates on a completed age group. It has two versions: a closing
 * one with a picture of the child for the final group, and a general one with a trophy and a
 * button. The profile id is used to look up the gender, which decides together with `completed`
 * which version appears. Other code opens the dialog through the exported settings, whose type
 * fixes the params to pass.
 */
import PartyPopperPicture from 'fluentui-emoji/icons/flat/party-popper.svg';
import TrophyPicture from 'fluentui-emoji/icons/flat/trophy.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { getGender } from '@/modules/healthRecords/babies/babies';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { CloseButton } from '../../components/CloseButton';
import { ChildIllustration } from '../MilestoneFinished';

type Params = {
  /**
   * Also serves as the token with which the patient is looked up.
   */
  profileID: string;
  /** Whether the completed age group is the final one, for children of five years. */
  completed: boolean;
};

/**
 * Needs both the final age group and a known gender, because it appears together with the child's
 * picture.
 */
const finalGroupTexts = {
  title: 'What an Incredible Journey!',
  text: 'Congratulations!\nYour little one has reached the 5-year milestone. Thank you for letting us be part of this journey!',
};
/**
 * Also the fallback for the final age group while the gender is unknown.
 */
const groupTexts = {
  title: 'All Milestones Achieved,\nAmazing Work!',
  text: 'Your baby is growing beautifully, and you’re doing an incredible job. Keep it up, and we’ll be here every step of the way!',
};

/**
 * Turns a missing patient or gender into an empty string, so the dialog has one value to test for
 * "unknown".
 */
const useProfileGender = (token: string) => String(useDoctorAndPatient(token).patient?.gender ?? '');

function AllMilestonesAchieved({ modal: { params, close } }: ModalContentProps<Params>) {
  const { profileID, completed: isFinalAgeGroup } = params;
  const gender = useProfileGender(profileID);
  // Can change while the dialog is open if the patient's data arrives later. The dialog then
  // switches from the general to the final version.
  const isGenderKnown = gender !== '';
  // The picture for the final age group shows a girl or a boy, so the gender has to be known.
  const showsFinalContent = isFinalAgeGroup && isGenderKnown;
  // Texts and picture depend on the same flag, so the farewell text can't appear above the trophy
  // and the "next" button.
  const { title, text } = showsFinalContent ? finalGroupTexts : groupTexts;
  return (
    <ModalPanel>
      <CloseButton onPress={close} style={styles.closeButton} />
      <View style={styles.content}>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {title}
        </Text>
        <Text xClass={['Paragraph2', 'textCenter']}>{text}</Text>
        {showsFinalContent ? (
          <ChildIllustration gender={getGender(gender)} />
        ) : (
          <>
            <ColorIllustration picture={TrophyPicture} badge={PartyPopperPicture} size={140} />
            <Button xClass="btn004Unselected" title="SEE WHAT’S NEXT" onPress={close} />
          </>
        )}
      </View>
      <SnackbarConsumer position="bottom" />
    </ModalPanel>
  );
}

/**
 * The name identifies the dialog, and `Params` makes the compiler check what callers pass to it.
 */
export const allAchievedModal: ModalSettings<Params> = {
  name: 'Modal_BabyBook_AllMilestonesAchieved',
  component: AllMilestonesAchieved,
};

const styles = StyleSheet.create({
  closeButton: { alignSelf: 'flex-end', marginTop: -12, marginRight: -12 },
  content: { alignItems: 'center', gap: 14 },
});
