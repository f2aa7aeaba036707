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

import { insurerOf } from '../answers';
import type { BookingItemProps, BookingItems, SharedData } from '../types';

const SNACKBAR_HOST = 'RenderItem__ConsultationType';
const TELL_PAUSE = 400;

const types = {
  virtualconsult: { kind: 'virtual', icon: Laptop, label: 'txt396', refusal: 'txt412', cardRefusal: 'txt416' },
  clinicvisit: { kind: 'onsite', icon: Clinic, label: 'txt397', refusal: 'txt413', cardRefusal: 'txt417' },
} as const;

const ConsultationTypesList = Object.keys(types) as ConsultType[];

function openTypes(card: string | null | undefined, { formConfiguration, doctorSchedules, hmoByType }: SharedData) {
  return ConsultationTypesList.filter((type) => {
    const { kind } = types[type];
    return card && formConfiguration.shouldShowHMOFirst
      ? hmoByType[kind].some(({ partnercode }) => partnercode === card)
      : doctorSchedules[kind].clinics.length > 0;
  });
}

/** Online or in person. */
export function RenderItem__ConsultationType(props: BookingItemProps<'consultType'>) {
  const { item, formData, sharedData, increaseZIndex } = props;
  const write = props.setValue(props.targetData, item.id);
  const card = formData.healthCard.value;
  const open = openTypes(card, sharedData);

  function tellWhyNot(type: ConsultType) {
    const { refusal, cardRefusal } = types[type];
    const name = insurerOf(formData, sharedData)?.name ?? 'Unknown';
    increaseZIndex(true, () =>
      showError(card ? Language.get(cardRefusal, { strings: [name] }) : Language.get(refusal), {
        target: SNACKBAR_HOST,
        instanceID: `error_${type}_${card}`,
        componentWillShow: () => increaseZIndex(true),
        componentDidHide: () => increaseZIndex(false),
      }),
    );
  }

  // A type that came from outside and isn't open is replaced with a word; after a change of card, without one.
  const timer = useTimer();
  const isFirstTime = useRef(true);
  const keepToOpenTypes = useEffectEvent(() => {
    const wanted = item.value;
    if (wanted && !open.includes(wanted)) {
      write(open[0] ?? null);
      if (isFirstTime.current) timer.start(TELL_PAUSE, () => tellWhyNot(wanted));
    } else if (!wanted && open.length === 1) write(open[0]);
    isFirstTime.current = false;
  });
  // The card decides which types are open.
  useEffect(() => keepToOpenTypes(), [card]);

  return (
    <View style={styles.item}>
      <Headings heading={Language.get('txt398')} />
      <SnackbarConsumer id={SNACKBAR_HOST} position="bottom">
        <View role="radiogroup" aria-label={Language.get('txt398')} style={styles.row}>
          {ConsultationTypesList.map((type) => (
            <IndividualItem
              key={type}
              type={type}
              selected={item.value === type}
              isAvailable={open.includes(type)}
              onPress={() => (open.includes(type) ? write(type) : tellWhyNot(type))}
            />
          ))}
        </View>
      </SnackbarConsumer>
    </View>
  );
}

RenderItem__ConsultationType.__validator = ({ value }: BookingItems['consultType']) => ({
  valid: Boolean(value) || null,
});

type TileProps = { type: ConsultType; selected: boolean; isAvailable: boolean; onPress: () => void };

function IndividualItem({ type, selected, isAvailable, onPress }: TileProps) {
  const { icon, label } = types[type];
  const [borderColor, color] = looks[selected ? 'chosen' : isAvailable ? 'open' : 'closed'];
  return (
    <Touchable role="radio" aria-checked={selected} onPress={onPress} style={[styles.tile, { borderColor }]}>
      <View style={!isAvailable && styles.faint}>
        <ColorIllustration picture={icon} size={64} />
      </View>
      <Text xClass={['Body3', 'textCenter', color]}>{Language.get(label)}</Text>
      {!isAvailable && <Text xClass={['Label2', 'textCenter', 'gray200']}>{Language.get('txt411')}</Text>}
    </Touchable>
  );
}

const { purple, gray200, gray100, white } = Theme.Colors.brand;

const looks = {
  chosen: [purple, 'purpleColor'],
  open: [gray200, 'darkText'],
  closed: [gray100, 'gray200'],
} as const;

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
  faint: { opacity: 0.4 },
});
