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

import { getInsurer } from '../formData';
import type { BookingItemProps, BookingItems, ClinicVisitItem } from '../types';
import { ClinicCardV3 } from './ClinicCardV3';
import { getListingID, type ListedClinic } from './clinicListing';
import { DateSelection } from './DateSelection';
import { ProviderSearchIcon } from './ProviderSearchIcon';
import { useClinicSelection } from './useClinicSelection';

const CELL_WIDTH = 280;
const SCROLL_DELAY_MS = 200;

const radioGroupProps = { role: 'radiogroup', 'aria-label': 'Clinics' } as const;

const getItemLayout = (_: unknown, index: number) => ({ length: CELL_WIDTH, offset: CELL_WIDTH * index, index });

/** Lets the patient select a clinic and a date. */
export function RenderItem__ClinicVisit(props: BookingItemProps<'clinicVisit'>) {
  const { item, formData, sharedData, scrollRef } = props;
  const clinicSelection = useClinicSelection(props);
  const { isOnlineConsultation, isProvider, clinics, availableClinics, selectedClinic } = clinicSelection;
  const headerRef = useRef<ComponentRef<typeof View>>(null);
  const listRef = useRef<FlatList<ListedClinic>>(null);
  const [headerWidth, setHeaderWidth] = useState(0);
  const visibleCellCount = Math.ceil(useWindowDimensions().width / CELL_WIDTH);
  const scrollTimer = useTimer();

  if (!clinicSelection.isReady) return <ActivityIndicator style={styles.loader} />;

  const scrollToClinic = (clinic: ListedClinic) =>
    listRef.current?.scrollToOffset({ offset: CELL_WIDTH * clinics.indexOf(clinic), animated: true });
  const selectClinic = (clinic: ListedClinic) => {
    scrollToClinic(clinic);
    void clinicSelection.changeClinic(clinic);
  };
  const scrollToHeader = () => {
    const formContent = scrollRef?.current?.getInnerViewRef();
    if (!formContent) return;
    headerRef.current?.measureLayout(formContent, (_x, y) => scrollRef?.current?.scrollTo({ y, animated: true }));
  };

  const onlyClinic = clinics.length === 1 ? clinics[0] : undefined;
  const isScrollable = !onlyClinic && clinics.length * CELL_WIDTH > headerWidth;
  const heading =
    isOnlineConsultation && !isProvider
      ? Language.get('txt485')
      : Language.get('txt406', { numbers: [availableClinics.length], isProvider });
  const renderClinic = (clinic: ListedClinic) => (
    <ClinicCardV3
      clinic={clinic}
      isOnlineConsultation={isOnlineConsultation}
      isProvider={isProvider}
      isSelected={clinic === selectedClinic}
      hmoName={getInsurer(formData, sharedData)?.name}
      onPress={() => selectClinic(clinic)}
    />
  );

  return (
    <View style={styles.item}>
      <View
        ref={headerRef}
        style={styles.header}
        onLayout={({ nativeEvent }) => {
          setHeaderWidth(nativeEvent.layout.width);
          scrollToHeader();
        }}
      >
        <Headings containerStyle={styles.headings} heading={heading} subheading={Language.get('txt407')} />
        {isScrollable && isProvider && (
          <ProviderSearchIcon clinics={clinics} selectedClinic={selectedClinic} onSelectClinic={selectClinic} />
        )}
        {isScrollable && (
          <Swipe aria-hidden width={24} height={24} color={Theme.Colors.brand.gray400} strokeWidth={1.5} />
        )}
      </View>
      {onlyClinic ? (
        <View {...radioGroupProps}>{renderClinic(onlyClinic)}</View>
      ) : (
        <FlatList
          ref={listRef}
          {...radioGroupProps}
          horizontal
          data={clinics}
          keyExtractor={({ clinicid }) => String(clinicid)}
          renderItem={({ item: clinic }) => <View style={styles.cell}>{renderClinic(clinic)}</View>}
          getItemLayout={getItemLayout}
          initialNumToRender={visibleCellCount}
          maxToRenderPerBatch={visibleCellCount}
          snapToInterval={CELL_WIDTH}
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          onLayout={() => {
            if (selectedClinic) scrollTimer.start(SCROLL_DELAY_MS, () => scrollToClinic(selectedClinic));
          }}
          style={styles.list}
          contentContainerStyle={styles.listContent}
        />
      )}
      {selectedClinic && (
        <DateSelection
          clinic={selectedClinic}
          selectedDate={clinicSelection.selectedDate}
          shouldMarkMissingDate={item.valid === false}
          preferredTimes={item.extraInfo}
          onPress={() => clinicSelection.openDatePicker(selectedClinic)}
        />
      )}
    </View>
  );
}

/** The selected clinic becomes invalid if the patient changes the consultation type or the health card. */
RenderItem__ClinicVisit.__validator = (
  { value }: ClinicVisitItem,
  _standardValidator: unknown,
  formItems: FormItems,
) => {
  const { listingID, selectedClinic, selectedDate } = value ?? {};
  const isDateValid = Boolean(selectedDate && !isPast(selectedDate));
  const isFromCurrentList = listingID === getListingID(formItems as BookingItems);
  return { valid: (selectedClinic != null && isDateValid && isFromCurrentList) || null };
};

const pageMargin = Theme.Spacing.LARGE;

const styles = StyleSheet.create({
  item: { gap: 10 },
  loader: { alignSelf: 'center', marginVertical: 40 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  headings: { flex: 1 },
  // Compensates for the page margins, so that the horizontal list is as wide as the screen.
  list: { marginHorizontal: -pageMargin },
  listContent: { paddingHorizontal: pageMargin, paddingVertical: 5 },
  cell: { width: CELL_WIDTH, paddingEnd: 10 },
});
