import Cross from '@tabler/icons/filled/circle-x.svg';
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
import { toggleCheckbox, useFilter } from './useFilter';
import {
  checkBoxLabelStatus,
  consultationTypeLabels,
  dateFilterType,
  isComplete,
  noDates,
  requestStatusInfo,
} from './vocabulary';

type Props = { tab: HistoryTab; onDoctors: () => void; onDates: () => void };

export function BillsFilterScreen({ tab, onDoctors, onDates }: Props) {
  const [billStatus, types, status] = [useFilter('billStatus'), useFilter('consultTypes'), useFilter('consultStatus')];
  const groups =
    tab === ScreenNames.Bills
      ? [<Group key="bill" title="Bill Status" choices={checkBoxLabelStatus} filter={billStatus} />]
      : [
          <Group key="type" title="Consultation Type" choices={consultationTypeLabels} filter={types} />,
          <Group key="status" title="Request Status" choices={requestStatusInfo} filter={status} />,
        ];
  return (
    <FilterPage
      title="Filters"
      rows={[
        <Form_SelectDoctor key="doctors" onPress={onDoctors} />,
        <Form_SelectDate key="date" onPress={onDates} />,
        ...groups,
      ]}
    />
  );
}

function Form_SelectDoctor({ onPress }: { onPress: () => void }) {
  const [chosen, setChosen] = useFilter('doctors');
  const count = TokenData.useValue(({ data }) => data.doctorsList.length);
  const doctors = useAppSelector((state) => state.DoctorPatientsList.doctors);
  const names = chosen.map((id) => doctors[id]?.displayname || doctors[id]?.name || 'Unknown');
  const value = chosen.length === count ? '' : names.join(', ');
  return <Row title="Selected Providers" {...{ value, onPress }} onClear={() => setChosen([])} />;
}

function Form_SelectDate({ onPress }: { onPress: () => void }) {
  const [filter, setFilter] = useFilter('date');
  const days = filter.dates.map((day) => toInstant(day).format(dateFormatShortMonth)).join(' - ');
  const text = filter.filterType === dateFilterType.RANGE ? days : `${filter.filterType} ${days}`;
  return (
    <Row
      title="Date Range"
      value={isComplete(filter) ? text : ''}
      onPress={onPress}
      onClear={() => setFilter(noDates)}
    />
  );
}

type RowProps = { title: string; value: string; onPress: () => void; onClear: () => void };

const Row = ({ title, value, onPress, onClear }: RowProps) => (
  <View>
    <Text xClass={['Body5', 'gray400']}>{title}</Text>
    <View style={styles.row}>
      <Touchable aria-label={`${title}: ${value || 'All'}`} style={styles.value} onPress={onPress}>
        <Text xClass="Body1">{value || 'All'}</Text>
      </Touchable>
      {!!value && (
        <Touchable aria-label={`Clear ${title}`} style={styles.clear} onPress={onClear}>
          <Cross width={20} height={20} color={gray400} />
        </Touchable>
      )}
    </View>
  </View>
);

type GroupProps<Choice> = {
  title: string;
  choices: Choice[];
  filter: readonly [Choice[], (chosen: Choice[]) => void];
};

const Group = <Choice extends string | { label: string }>({
  title,
  choices,
  filter: [chosen, setChosen],
}: GroupProps<Choice>) => (
  <View role="group" aria-label={title}>
    <Text xClass={['Body5', 'gray400']}>{title}</Text>
    <View style={styles.boxes}>
      {choices.map((choice) => {
        const label = typeof choice === 'string' ? choice : choice.label;
        return (
          <View key={label} style={styles.box}>
            <SystemCheckbox
              checkboxLabel={label}
              value={chosen.includes(choice)}
              onPress={() => setChosen(toggleCheckbox(chosen, choice))}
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
  clear: { width: 20, height: 20 },
  boxes: { flexDirection: 'row', flexWrap: 'wrap' },
  box: { width: '50%', paddingTop: 12, paddingRight: 10 },
});
