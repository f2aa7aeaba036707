import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { BottomSheetModalWrapper, type SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { RadioItem } from '@/modules/forms/choices/RadioItem';
import { useDistinguishingDoctor } from '@/modules/queueTokens/people/useDistinguishingDoctor';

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
  /** Offers the previews of the home card too. */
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

/** Nothing is stored until SELECT, and each opening starts from what is stored. */
export function BabyProfileSelectorBottomSheet({ ref, isCard, defaultItem, onSelectItem }: Props) {
  const sheet = useRef<SheetRef>(null);
  const { height } = useWindowDimensions();
  const { babies } = useBabies();
  const { selectedBaby } = useSelectedBaby();
  const storedPreview = useSelectedPreview().selectedPreview ?? VACCINE;
  const [pending, setPending] = useState<{ baby?: Baby; preview?: PreviewChoice }>({});
  const { baby = selectedBaby ?? defaultItem, preview = storedPreview } = pending;
  const close = () => sheet.current?.close();

  useImperativeHandle(ref, () => ({
    present() {
      setPending({});
      sheet.current?.present();
    },
    close,
  }));

  function select() {
    if (baby) {
      selectBaby(baby.id);
      onSelectItem?.(baby);
    }
    store.dispatch(BabyBook.setSelectedPreview(preview));
    if (preview !== storedPreview) {
      const message = 'Changes have been saved.';
      showSuccess(message, { pointerEvents: 'auto', fallbackToRoot: true });
    }
    close();
  }

  return (
    <BottomSheetModalWrapper ref={sheet} enableContentPanningGesture={false}>
      <ScrollView style={{ maxHeight: 0.7 * height }} contentContainerStyle={styles.sections}>
        {babies.length > 1 && (
          <Section title="Select Baby Profile">
            {babies.map((item) => (
              <BabyProfileItem
                key={item.id}
                item={item}
                isSelected={item.id === baby?.id}
                onSelect={(chosen) => setPending({ ...pending, baby: chosen })}
              />
            ))}
          </Section>
        )}
        {isCard && babies.length > 0 && (
          <Section title="Select Preview">
            {previews.map((item) => (
              <RadioItem
                key={item.id}
                inverted
                item={item}
                selected={item.id === preview}
                onPress={({ id }) => setPending({ ...pending, preview: id })}
              />
            ))}
          </Section>
        )}
      </ScrollView>
      <View style={styles.footer}>
        <Button xClass={['btn008', 'primary']} title="SELECT" onPress={select} />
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

type ItemProps = { item: Baby; isSelected: boolean; onSelect: (baby: Baby) => void };

function BabyProfileItem({ item, isSelected, onSelect }: ItemProps) {
  const doctor = useDistinguishingDoctor(useBabies().babies, item);
  const labelComponent = <BabyAvatar size={28} gender={getGender(item.gender)} />;
  const label = (
    <>
      {item.displayname}
      {!!doctor && <Text xClass={['Body3', 'gray600']}>{`\n${doctor}`}</Text>}
    </>
  );
  return (
    <RadioItem
      inverted
      item={{ id: item.id, label, labelComponent, contentStyle: styles.baby }}
      selected={isSelected}
      onPress={() => onSelect(item)}
    />
  );
}

const styles = StyleSheet.create({
  sections: { gap: 20, padding: 20, paddingBottom: 16 },
  section: { gap: 8 },
  baby: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  footer: { padding: 20, paddingTop: 0 },
});
