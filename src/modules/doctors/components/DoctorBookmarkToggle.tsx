import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { useModalController } from '@/core/modalStack/contexts';
import { HeaderTail } from '@/core/screen/HeaderTail';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { removeSavedDoctorModal } from './ModalRemoveSavedDoctor';

type Props = {
  /** Without a tag, the button opens the list of saved doctors. */
  usertag?: string;
  isIconOutlined?: boolean;
  /** Called before the doctor is saved, or before the app asks whether to remove the doctor. */
  onPress?: (willBeSaved: boolean) => void;
};

const { purple, gray400 } = Theme.Colors.brand;

/** A button that saves a doctor. If the doctor is already saved, the button removes the doctor after a confirmation. */
export function DoctorBookmarkToggle({ usertag, isIconOutlined, onPress }: Props) {
  const modalController = useModalController();
  const isSaved = useAppSelector((state) => Object.hasOwn(state.DoctorPatientsList.savedDoctors, usertag ?? ''));
  if (!usertag) return <HeaderTail tailType="bookmark" />;

  const { addSavedDoctor, removeSavedDoctor } = ActionCreators.DoctorPatientsList;
  const saveDoctor = () => {
    const nowInSeconds = Math.floor(Date.now() / 1000);
    store.dispatch(addSavedDoctor({ usertag, dateAdded: nowInSeconds }));
  };
  const removeDoctor = () => store.dispatch(removeSavedDoctor(usertag));
  const handlePress = () => {
    onPress?.(!isSaved);
    if (isSaved) modalController.push(removeSavedDoctorModal, { params: { removeDoctor } });
    else saveDoctor();
  };

  const color = isSaved ? purple : gray400;
  return (
    <Touchable aria-label={isSaved ? 'Remove saved doctor' : 'Save doctor'} onPress={handlePress} style={styles.button}>
      <Svg aria-hidden width={36} height={36} viewBox="0 0 36 36">
        <Path
          d="M11.5 9.5h13v18L18 22.5l-6.5 5z"
          fill={isIconOutlined && !isSaved ? 'none' : color}
          stroke={color}
          strokeWidth={1.5}
          strokeLinejoin="round"
        />
      </Svg>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
