import { useNavigation } from '@react-navigation/native';
import ExternalLink from '@tabler/icons/outline/external-link.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { Time } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import type { OrderRecord } from '@/modules/orders/schemas';
import { ScreenNames } from '@/modules/viewers/routeNames';

import { type Booking, BookingDetails } from './BookingDetails';
import { Preview } from './Preview';

type AtBranch = Pick<OrderRecord, 'selectedBranch'>;
type Branch = Exclude<OrderRecord['selectedBranch'], string | undefined>;

export const branchOf = ({ selectedBranch }: AtBranch): Branch =>
  (typeof selectedBranch === 'object' && selectedBranch) || {};

/** The start and the end of an express visit's hour in the Philippines; nothing where it has no time. */
export function visitHour(time: Time | undefined, from: string, to = from): string[] {
  const start = toPhilMoment(time ?? '');
  return start.isValid() ? [start.format(from), start.add(1, 'hour').format(to)] : [];
}

export function ExpressBookingDetails({ orderData }: { orderData?: Booking }) {
  const timeslotdesc = visitHour(orderData?.timeOfAppointment, 'hh:mm A').join(' - ');
  return <BookingDetails orderData={orderData && { ...orderData, timeslotdesc }} />;
}

const layout = ['name', 'address', 'schedule'];

export function BranchDetails({ orderData }: { orderData: AtBranch }) {
  const branch = branchOf(orderData);
  const items = [
    { id: 'name', label: 'Branch Name', component: BranchLink },
    { id: 'address', label: 'Address', value: branch.address },
    { id: 'schedule', label: 'Schedule', value: branch.officeHours },
  ];
  return (
    <View style={styles.block}>
      <Headings heading="Branch Details" />
      <Preview formName="HPEBranchDetails" items={items} order={layout} sharedData={branch} />
    </View>
  );
}

function BranchLink({ sharedData: branch = {} }: { sharedData?: Branch }) {
  const navigation = useNavigation();
  const data = { ...branch, longitude: branch.long, latitude: branch.lat };
  const viewInMap = () =>
    navigation.navigate(ScreenNames.MapViewer, { mapViewerType: 'HPBranchInfo', data, viewOnly: true });
  if (!branch.branchName) return null;
  return (
    <Touchable role="link" onPress={viewInMap} style={styles.link}>
      <Text xClass={['Hyperlink2', 'dodgerblue', 'flexShrink']}>{branch.branchName}</Text>
      <ExternalLink aria-hidden width={18} height={18} color={Theme.Colors.brand.dodgerblue} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  block: { gap: 15 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 24 },
});
