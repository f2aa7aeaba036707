import ClearIcon from '@tabler/icons/filled/circle-x.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { useAppSelector } from '@/core/store/useAppSelector';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { type HistoryTab, ScreenNames } from '../routeNames';
import { FilterPage } from './FilterPage';
import {
  checkBoxLabelStatus,
  consultationTypeLabels,
  dateFilterType,
  emptyDateFilter,
  isDateFilterComplete,
  requestStatusInfo,
} from './filterOptions';
import { toggleCheckbox, useFilter } from './useFilter';

type Props = { tab: HistoryTab; onOpenDoctors: () => void; onOpenDates: () => void };

/** The first page of the filter sheet. */
export function BillsFilterScreen({ tab, onOpenDoctors, onOpenDates }: Props) {
  const billStatusFilter = useFilter('billStatus');
  const consultationTypeFilter = useFilter('consultTypes');
  const requestStatusFilter = useFilter('consultStatus');

  const rows = [
    <Form_SelectDoctor key="doctors" onPress={onOpenDoctors} />,
    <Form_SelectDate key="date" onPress={onOpenDates} />,
  ];
  if (tab === ScreenNames.Bills) {
    rows.push(<CheckboxGroup key="bill" title="Bill Status" options={checkBoxLabelStatus} filter={billStatusFilter} />);
  } else {
    rows.push(
      <CheckboxGroup
        key="type"
        title="Consultation Type"
        options={consultationTypeLabels}
        filter={consultationTypeFilter}
      />,
      <CheckboxGroup key="status" title="Request Status" options={requestStatusInfo} filter={requestStatusFilter} />,
    );
  }
  return <FilterPage title="Filters" rows={rows} />;
}

function Form_SelectDoctor({ onPress }: { onPress: () => void }) {
  const [selectedIDs, setSelectedIDs] = useFilter('doctors');
  const doctorCount = TokenData.useValue(({ data }) => data.doctorsList.length);
  const doctorsById = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const selectedNames = selectedIDs.map((id) => doctorsById[id]?.displayname || doctorsById[id]?.name || 'Unknown');
  // Without selected doctors, the filter hides nothing.
  const areAllDoctorsShown = selectedIDs.length === 0 || selectedIDs.length === doctorCount;
  const showAllDoctors = () => setSelectedIDs([]);
  // `FilterRow` shows "All" for an empty value.
  const value = areAllDoctorsShown ? '' : selectedNames.join(', ');
  return <FilterRow title="Selected Providers" value={value} onPress={onPress} onClear={showAllDoctors} />;
}

function Form_SelectDate({ onPress }: { onPress: () => void }) {
  const [dateFilter, setDateFilter] = useFilter('date');
  const { filterType } = dateFilter;
  const formattedDates = dateFilter.dates.map((day) => toInstant(day).format(dateFormatShortMonth)).join(' - ');
  // For example "Mar 4, 2024 - Mar 8, 2024", or "Before Mar 4, 2024".
  const description = filterType === dateFilterType.RANGE ? formattedDates : `${filterType} ${formattedDates}`;
  return (
    <FilterRow
      title="Date Range"
      value={isDateFilterComplete(dateFilter) ? description : ''}
      onPress={onPress}
      onClear={() => setDateFilter(emptyDateFilter)}
    />
  );
}

type FilterRowProps = {
  title: string;
  /** An empty value is shown as "All". */
  value: string;
  onPress: () => void;
  onClear: () => void;
};

const FilterRow = ({ title, value, onPress, onClear }: FilterRowProps) => (
  <View>
    <Text xClass={['Body5', 'gray400']}>{title}</Text>
    <View style={styles.row}>
      <Touchable aria-label={`${title}: ${value || 'All'}`} style={styles.value} onPress={onPress}>
        <Text xClass="Body1">{value || 'All'}</Text>
      </Touchable>
      {!!value && (
        <Touchable aria-label={`Clear ${title}`} style={styles.clearButton} onPress={onClear}>
          <ClearIcon width={20} height={20} color={gray400} />
        </Touchable>
      )}
    </View>
  </View>
);

type CheckboxGroupProps<Option> = {
  title: string;
  options: Option[];
  /** The result of `useFilter`. */
  filter: readonly [selectedOptions: Option[], setSelectedOptions: (options: Option[]) => void];
};

const CheckboxGroup = <Option extends string | { label: string }>({
  title,
  options,
  filter: [selectedOptions, setSelectedOptions],
}: CheckboxGroupProps<Option>) => (
  <View role="group" aria-label={title}>
    <Text xClass={['Body5', 'gray400']}>{title}</Text>
    <View style={styles.checkboxes}>
      {options.map((option) => {
        const label = typeof option === 'string' ? option : option.label;
        return (
          <View key={label} style={styles.checkbox}>
            <SystemCheckbox
              checkboxLabel={label}
              value={selectedOptions.includes(option)}
              onPress={() => setSelectedOptions(toggleCheckbox(selectedOptions, option))}
            />
          </View>
        );
      })}
    </View>
  </View>
);

const { gray100, gray400 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, borderBottomWidth: 1, borderColor: gray100 },
  value: { flex: 1, minHeight: 44, justifyContent: 'center' },
  clearButton: { width: 20, height: 20 },
  checkboxes: { flexDirection: 'row', flexWrap: 'wrap' },
  checkbox: { width: '50%', paddingTop: 12, paddingRight: 10 },
});
