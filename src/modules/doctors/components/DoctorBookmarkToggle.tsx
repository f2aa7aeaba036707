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
  /** Without one it leads to the saved doctors. */
  usertag?: string;
  isIconOutlined?: boolean;
  /** Told first whether the doctor is about to be saved. */
  onPress?: (willBeSaved: boolean) => void;
};

const { purple, gray400 } = Theme.Colors.brand;

/** Saves a doctor at once, and removes one after asking. */
export function DoctorBookmarkToggle({ usertag, isIconOutlined, onPress }: Props) {
  const modals = useModalController();
  const isSaved = useAppSelector((state) => Object.hasOwn(state.DoctorPatientsList.savedDoctors, usertag ?? ''));
  if (!usertag) return <HeaderTail tailType="bookmark" />;

  const press = () => {
    const { addSavedDoctor, removeSavedDoctor } = ActionCreators.DoctorPatientsList;
    onPress?.(!isSaved);
    if (!isSaved) store.dispatch(addSavedDoctor({ usertag, dateAdded: Math.floor(Date.now() / 1000) }));
    else
      modals.push(removeSavedDoctorModal, {
        params: { removeDoctor: () => store.dispatch(removeSavedDoctor(usertag)) },
      });
  };
  const color = isSaved ? purple : gray400;
  return (
    <Touchable aria-label={isSaved ? 'Remove saved doctor' : 'Save doctor'} onPress={press} style={styles.target}>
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
  target: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
