/*
 * Renders the consultation type question as a row of radio tiles and keeps the stored answer in
 * line with the selected health card. `getAvailableTypes` derives the offered types from the
 * shared data on every render, and both the press handler and the effect test against that list
 * before they write a value. Pressing a type that isn't offered leads to a snackbar message inside
 * this item, which is raised above its neighbours while the message shows. The tiles hold no state
 * of their own; selection and availability reach them as props.
 */
import Clinic from 'fluentui-emoji/icons/flat/hospital.svg';
import Laptop from 'fluentui-emoji/icons/flat/laptop.svg';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useTimer } from '@/core/hooks/useTimer';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { showError } from '@/core/snackbar/showMessage';
import type { ConsultType } from '@/modules/doctors/booking';
import { Language } from '@/texts/Language';

import { getInsurer } from '../formData';
import type { BookingItemProps, BookingItems, SharedData } from '../types';

/**
 * `showError` targets the `SnackbarConsumer` below by this ID, so both must use the same value for
 * the message to appear inside this item.
 */
const SNACKBAR_HOST = 'RenderItem__ConsultationType';
/**
 * Applies to the message about a prefilled type, which is shown without a press. A press on an
 * unavailable tile is explained at once.
 */
const ERROR_DELAY_MS = 400;

/**
 * `unavailableText` explains that the doctor doesn't offer the consultation type. `cardText` explains that the doctor
 * doesn't accept the selected health card for this type.
 */
const consultTypes = {
  virtualconsult: {
    scheduleType: 'virtual',
    icon: Laptop,
    label: 'txt396',
    unavailableText: 'txt412',
    cardText: 'txt416',
  },
  clinicvisit: {
    scheduleType: 'onsite',
    icon: Clinic,
    label: 'txt397',
    unavailableText: 'txt413',
    cardText: 'txt417',
  },
} as const;

/**
 * `Object.keys` follows the order of the literal, so the online tile comes before the clinic tile.
 * The cast is needed because `Object.keys` returns `string[]`.
 */
const ConsultationTypesList = Object.keys(consultTypes) as ConsultType[];

/**
 * If the form asks for the card first and one is selected, the insurer lists decide. Otherwise a
 * type is available if its schedule has at least one clinic. For example, a card 'ABC' that is in
 * `hmoByType.onsite` but not in `hmoByType.virtual` gives `['clinicvisit']`.
 */
function getAvailableTypes(healthCard: string | null | undefined, sharedData: SharedData) {
  const { formConfiguration, doctorSchedules, hmoByType } = sharedData;
  // An empty string, which stands for paying without a card, is falsy like null, so both lead to
  // the clinic check.
  const wasCardSelectedFirst = healthCard && formConfiguration.shouldShowHMOFirst;
  return ConsultationTypesList.filter((type) => {
    const { scheduleType } = consultTypes[type];
    if (wasCardSelectedFirst) return hmoByType[scheduleType].some(({ partnercode }) => partnercode === healthCard);
    return doctorSchedules[scheduleType].clinics.length > 0;
  });
}

/** Lets the patient choose between an online consultation and a clinic visit. */
export function RenderItem__ConsultationType(props: BookingItemProps<'consultType'>) {
  const { item, formData, sharedData, increaseZIndex } = props;
  const updateItem = props.setValue(props.targetData, item.id);
  const healthCard = formData.healthCard.value;
  const availableTypes = getAvailableTypes(healthCard, sharedData);

  function explainUnavailableType(type: ConsultType) {
    const { unavailableText, cardText } = consultTypes[type];
    const insurerName = getInsurer(formData, sharedData)?.name ?? 'Unknown';
    const message = healthCard ? Language.get(cardText, { strings: [insurerName] }) : Language.get(unavailableText);
    const showMessage = () =>
      showError(message, {
        target: SNACKBAR_HOST,
        instanceID: `error_${type}_${healthCard}`,
        componentWillShow: () => increaseZIndex(true),
        // Lowers the item only after the message has gone. Without this, the item would stay above
        // the rest of the form.
        componentDidHide: () => increaseZIndex(false),
      });
    // Raise this item first, because the next items of the form would cover the message.
    increaseZIndex(true, showMessage);
  }

  const errorTimer = useTimer();
  // Tells a type that was already set when the form opened from one that became unavailable
  // through a later change of card.
  const isFirstCheckRef = useRef(true);
  // An effect event sees the current `item.value` and `availableTypes`, so the effect below
  // needn't list them as dependencies and doesn't rerun when the patient picks a type.
  const selectAvailableType = useEffectEvent(() => {
    const selectedType = item.value;
    const isTypeUnavailable = selectedType && !availableTypes.includes(selectedType);
    if (isTypeUnavailable) {
      // Switches to the remaining type, or to null if there is none. With 'virtualconsult' stored
      // and only 'clinicvisit' available, the value becomes 'clinicvisit'.
      updateItem(availableTypes[0] ?? null);
      const isTypePrefilled = isFirstCheckRef.current;
      // `selectedType` still holds the replaced type, so the message explains the type that was
      // dropped and not the new one.
      if (isTypePrefilled) errorTimer.start(ERROR_DELAY_MS, () => explainUnavailableType(selectedType));
    } else if (!selectedType && availableTypes.length === 1) {
      // A single available type is no real choice, so it is filled in for the patient.
      updateItem(availableTypes[0]);
    }
    // Must come after the check above has read the ref; otherwise a prefilled type would be
    // replaced without a message.
    isFirstCheckRef.current = false;
  });
  // Runs once on mount and again whenever the card changes.
  useEffect(() => selectAvailableType(), [healthCard]);

  const handlePress = (type: ConsultType) => {
    // Unavailable tiles stay pressable on purpose: the press gives the reason instead of changing
    // the value.
    if (availableTypes.includes(type)) updateItem(type);
    else explainUnavailableType(type);
  };
  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt398')} />
      <SnackbarConsumer id={SNACKBAR_HOST} position="bottom">
        <View role="radiogroup" aria-label={Language.get('txt398')} style={styles.row}>
          {ConsultationTypesList.map((type) => (
            <ConsultationTypeTile
              key={type}
              type={type}
              isSelected={item.value === type}
              isAvailable={availableTypes.includes(type)}
              onPress={() => handlePress(type)}
            />
          ))}
        </View>
      </SnackbarConsumer>
    </View>
  );
}

// Gives true or null, never false: a missing answer counts as not yet valid, not as an error
// value.
RenderItem__ConsultationType.__validator = ({ value }: BookingItems['consultType']) => ({
  valid: Boolean(value) || null,
});

type ConsultationTypeTileProps = { type: ConsultType; isSelected: boolean; isAvailable: boolean; onPress: () => void };

function ConsultationTypeTile({ type, isSelected, isAvailable, onPress }: ConsultationTypeTileProps) {
  const { icon, label } = consultTypes[type];
  const { borderColor, textClass } = getColors({ isSelected, isAvailable });
  return (
    <Touchable role="radio" aria-checked={isSelected} onPress={onPress} style={[styles.tile, { borderColor }]}>
      <View style={!isAvailable && styles.unavailableIcon}>
        <ColorIllustration picture={icon} size={64} />
      </View>
      <Text xClass={['Body3', 'textCenter', textClass]}>{Language.get(label)}</Text>
      {!isAvailable && <Text xClass={['Label2', 'textCenter', 'gray200']}>{Language.get('txt411')}</Text>}
    </Touchable>
  );
}

const { purple, gray200, gray100, white } = Theme.Colors.brand;

const colors = {
  selected: { borderColor: purple, textClass: 'purpleColor' },
  available: { borderColor: gray200, textClass: 'darkText' },
  unavailable: { borderColor: gray100, textClass: 'gray200' },
} as const;

/**
 * Selection wins over availability. A selected type that has just become unavailable keeps the
 * purple border until the effect replaces the value, although its icon is already dimmed.
 */
function getColors({ isSelected, isAvailable }: Pick<ConsultationTypeTileProps, 'isSelected' | 'isAvailable'>) {
  if (isSelected) return colors.selected;
  return isAvailable ? colors.available : colors.unavailable;
}

const styles = StyleSheet.create({
  item: { gap: 10 },
  row: { flexDirection: 'row', gap: 10 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    width: 120,
    minHeight: 120,
    borderWidth: 1,
    borderRadius: 10,
    backgroundColor: white,
  },
  unavailableIcon: { opacity: 0.4 },
});
