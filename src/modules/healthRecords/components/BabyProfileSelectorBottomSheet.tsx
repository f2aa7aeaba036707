import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { RadioItem } from '@/modules/forms/choices/RadioItem';
import { useDistinguishingDoctorName } from '@/modules/queueTokens/people/useDistinguishingDoctorName';

import { type Baby, getGender } from '../babies/babies';
import { selectBaby } from '../babies/selection';
import { useBabies } from '../babies/useBabies';
import { useSelectedBaby } from '../babies/useSelectedBaby';
import { BabyBook } from '../babyBookSlice';
import { BABYBOOK_PREVIEW_CHOICES, type PreviewChoice } from '../constants';
import { BabyAvatar } from './BabyAvatar';

export type BabySelectorRef = { present(): void; close(): void };

type Props = {
  ref?: Ref<BabySelectorRef>;
  /** Set this for the baby's card on the home screen. The user can then also select what the card shows. */
  isCard?: boolean;
  defaultItem?: Baby;
  onSelectItem?: (baby: Baby) => void;
};

const { VACCINE, GROWTH, MILESTONE } = BABYBOOK_PREVIEW_CHOICES;

const previews = [
  { id: VACCINE, label: 'Vaccine' },
  { id: GROWTH, label: 'Height & Weight' },
  { id: MILESTONE, label: 'Development Milestone' },
];

export const useSelectedPreview = () => ({
  selectedPreview: useAppSelector((state) => state.BabyBook.selectedPreview),
});

export function BabyProfileSelectorBottomSheet({ ref, isCard, defaultItem, onSelectItem }: Props) {
  const sheetRef = useRef<SheetRef>(null);
  const { height: windowHeight } = useWindowDimensions();
  const { babies } = useBabies();
  const { selectedBaby: savedBaby } = useSelectedBaby();
  const savedPreview = useSelectedPreview().selectedPreview ?? VACCINE;
  const [unsavedSelection, setUnsavedSelection] = useState<{ baby?: Baby; preview?: PreviewChoice }>({});
  const selectedBaby = unsavedSelection.baby ?? savedBaby ?? defaultItem;
  const selectedPreview = unsavedSelection.preview ?? savedPreview;
  const close = () => sheetRef.current?.close();

  useImperativeHandle(ref, () => ({
    present() {
      setUnsavedSelection({});
      sheetRef.current?.present();
    },
    close,
  }));

  function saveSelection() {
    if (selectedBaby) {
      selectBaby(selectedBaby.id);
      onSelectItem?.(selectedBaby);
    }
    store.dispatch(BabyBook.setSelectedPreview(selectedPreview));
    if (selectedPreview !== savedPreview) {
      const message = 'Changes have been saved.';
      showSuccess(message, { pointerEvents: 'auto', fallbackToRoot: true });
    }
    close();
  }

  return (
    <BottomSheetModalWrapper ref={sheetRef} enableContentPanningGesture={false}>
      <ScrollView style={{ maxHeight: 0.7 * windowHeight }} contentContainerStyle={styles.sections}>
        {babies.length > 1 && (
          <Section title="Select Baby Profile">
            {babies.map((baby) => (
              <BabyProfileItem
                key={baby.id}
                baby={baby}
                isSelected={baby.id === selectedBaby?.id}
                onSelect={() => setUnsavedSelection({ ...unsavedSelection, baby })}
              />
            ))}
          </Section>
        )}
        {isCard && babies.length > 0 && (
          <Section title="Select Preview">
            {previews.map((preview) => (
              <RadioItem
                key={preview.id}
                inverted
                item={preview}
                selected={preview.id === selectedPreview}
                onPress={({ id }) => setUnsavedSelection({ ...unsavedSelection, preview: id })}
              />
            ))}
          </Section>
        )}
      </ScrollView>
      <View style={styles.footer}>
        <Button xClass={['btn008', 'primary']} title="SELECT" onPress={saveSelection} />
      </View>
    </BottomSheetModalWrapper>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View role="radiogroup" aria-label={title} style={styles.section}>
    <Text role="heading" xClass="Title3">
      {title}
    </Text>
    {children}
  </View>
);

type ItemProps = { baby: Baby; isSelected: boolean; onSelect: () => void };

function BabyProfileItem({ baby, isSelected, onSelect }: ItemProps) {
  const { babies } = useBabies();
  // The doctor's name is only set if the list contains the same child twice, with different doctors.
  const doctorName = useDistinguishingDoctorName(babies, baby);
  const avatar = <BabyAvatar size={28} gender={getGender(baby.gender)} />;
  const label = (
    <>
      {baby.displayname}
      {!!doctorName && <Text xClass={['Body3', 'gray600']}>{`\n${doctorName}`}</Text>}
    </>
  );
  return (
    <RadioItem
      // The radio button is to the right of the label.
      inverted
      item={{ id: baby.id, label, labelComponent: avatar, contentStyle: styles.baby }}
      selected={isSelected}
      onPress={onSelect}
    />
  );
}

const styles = StyleSheet.create({
  sections: { gap: 20, padding: 20, paddingBottom: 16 },
  section: { gap: 8 },
  baby: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  footer: { padding: 20, paddingTop: 0 },
});
