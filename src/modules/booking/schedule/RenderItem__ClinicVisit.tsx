import Swipe from '@tabler/icons/outline/hand-move.svg';
import { type ComponentRef, useRef, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Headings } from '@/components/text/Headings';
import { Theme } from '@/components/theme/Theme';
import { useTimer } from '@/core/hooks/useTimer';
import type { FormItems } from '@/modules/forms/types';
import { isPast } from '@/modules/selectors/calendar/days';
import { Language } from '@/texts/Language';

import { insurerOf } from '../answers';
import type { BookingItemProps, BookingItems, ClinicVisitItem } from '../types';
import { ClinicCardV3 } from './ClinicCardV3';
import { type ListedClinic, listingIDOf } from './clinicListing';
import { DateSelection } from './DateSelection';
import { ProviderSearchIcon } from './ProviderSearchIcon';
import { useClinicChoice } from './useClinicChoice';

const CELL_WIDTH = 280;
const SCROLL_PAUSE = 200;

const group = { role: 'radiogroup', 'aria-label': 'Clinics' } as const;

const getItemLayout = (_: unknown, index: number) => ({ length: CELL_WIDTH, offset: CELL_WIDTH * index, index });

/** Where and when. */
export function RenderItem__ClinicVisit(props: BookingItemProps<'clinicVisit'>) {
  const { item, formData, sharedData, scrollRef } = props;
  const { isReady, online, isProvider, clinics, allowed, clinic, day, changeClinic, pickDate } = useClinicChoice(props);
  const header = useRef<ComponentRef<typeof View>>(null);
  const list = useRef<FlatList<ListedClinic>>(null);
  const [width, setWidth] = useState(0);
  const inSight = Math.ceil(useWindowDimensions().width / CELL_WIDTH);
  const timer = useTimer();

  if (!isReady) return <ActivityIndicator style={styles.loader} />;

  const scrollTo = (shown: ListedClinic) =>
    list.current?.scrollToOffset({ offset: CELL_WIDTH * clinics.indexOf(shown), animated: true });
  const choose = (next: ListedClinic) => {
    scrollTo(next);
    void changeClinic(next);
  };
  const showHeader = () => {
    const content = scrollRef?.current?.getInnerViewRef();
    if (content) header.current?.measureLayout(content, (_, y) => scrollRef?.current?.scrollTo({ y, animated: true }));
  };

  const isSingle = clinics.length === 1;
  const overflows = !isSingle && clinics.length * CELL_WIDTH > width;
  const heading =
    online && !isProvider ? Language.get('txt485') : Language.get('txt406', { numbers: [allowed.length], isProvider });
  const card = (shown: ListedClinic) => (
    <ClinicCardV3
      clinic={shown}
      selected={shown === clinic}
      hmoName={insurerOf(formData, sharedData)?.name}
      onPress={() => choose(shown)}
      {...{ online, isProvider }}
    />
  );

  return (
    <View style={styles.item}>
      <View
        ref={header}
        style={styles.header}
        onLayout={({ nativeEvent }) => {
          setWidth(nativeEvent.layout.width);
          showHeader();
        }}
      >
        <Headings containerStyle={styles.words} heading={heading} subheading={Language.get('txt407')} />
        {overflows && isProvider && <ProviderSearchIcon clinics={clinics} selected={clinic} onChangeClinic={choose} />}
        {overflows && <Swipe aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} strokeWidth={1.5} />}
      </View>
      {isSingle ? (
        <View {...group}>{clinics[0] && card(clinics[0])}</View>
      ) : (
        <FlatList
          ref={list}
          {...group}
          horizontal
          data={clinics}
          keyExtractor={({ clinicid }) => String(clinicid)}
          renderItem={({ item: shown }) => <View style={styles.cell}>{card(shown)}</View>}
          getItemLayout={getItemLayout}
          initialNumToRender={inSight}
          maxToRenderPerBatch={inSight}
          snapToInterval={CELL_WIDTH}
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          onLayout={() => clinic && timer.start(SCROLL_PAUSE, () => scrollTo(clinic))}
          style={styles.list}
          contentContainerStyle={styles.cells}
        />
      )}
      {clinic && (
        <DateSelection
          clinic={clinic}
          day={day}
          isMissing={item.valid === false}
          times={item.extraInfo}
          onPress={() => pickDate(clinic)}
        />
      )}
    </View>
  );
}

/** A choice that was made for another kind of consultation or card doesn't count. */
RenderItem__ClinicVisit.__validator = ({ value }: ClinicVisitItem, _: unknown, data: FormItems) => {
  const { listingID, selectedClinic, selectedDate } = value ?? {};
  const isComplete = selectedClinic != null && Boolean(selectedDate && !isPast(selectedDate));
  return { valid: (isComplete && listingID === listingIDOf(data as BookingItems)) || null };
};

const margin = Theme.Spacing.LARGE;

const styles = StyleSheet.create({
  item: { gap: 10 },
  loader: { alignSelf: 'center', marginVertical: 40 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  // The cards run to the edges of the screen.
  list: { marginHorizontal: -margin },
  cells: { paddingHorizontal: margin, paddingVertical: 5 },
  cell: { width: CELL_WIDTH, paddingEnd: 10 },
});
