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

type BranchOrder = Pick<OrderRecord, 'selectedBranch'>;
type Branch = Exclude<OrderRecord['selectedBranch'], string | undefined>;

/** The result is empty if `selectedBranch` is only an id. */
export const getBranch = ({ selectedBranch }: BranchOrder): Branch =>
  (typeof selectedBranch === 'object' && selectedBranch) || {};

/** Returns two texts with Philippine times: the start of the visit, and its end an hour later. */
export function formatVisitPeriod(
  visitTime: Time | undefined,
  startPattern: string,
  endPattern = startPattern,
): string[] {
  const start = toPhilMoment(visitTime ?? '');
  if (!start.isValid()) return [];
  const end = start.add(1, 'hour');
  return [start.format(startPattern), end.format(endPattern)];
}

export function ExpressBookingDetails({ orderData: booking }: { orderData?: Booking }) {
  const timeslotdesc = formatVisitPeriod(booking?.timeOfAppointment, 'hh:mm A').join(' - ');
  return <BookingDetails orderData={booking && { ...booking, timeslotdesc }} />;
}

const branchItemIDs = ['name', 'address', 'schedule'];

export function BranchDetails({ orderData: order }: { orderData: BranchOrder }) {
  const branch = getBranch(order);
  const items = [
    // `BranchLink` shows the name from `sharedData`, so this item needs no `value`.
    { id: 'name', label: 'Branch Name', component: BranchLink },
    { id: 'address', label: 'Address', value: branch.address },
    { id: 'schedule', label: 'Schedule', value: branch.officeHours },
  ];
  return (
    <View style={styles.block}>
      <Headings heading="Branch Details" />
      <Preview formName="HPEBranchDetails" items={items} itemIDsByRow={branchItemIDs} sharedData={branch} />
    </View>
  );
}

function BranchLink({ sharedData: branch = {} }: { sharedData?: Branch }) {
  const navigation = useNavigation();
  const openMap = () => {
    const branchLocation = { ...branch, longitude: branch.long, latitude: branch.lat };
    navigation.navigate(ScreenNames.MapViewer, { mapViewerType: 'HPBranchInfo', data: branchLocation, viewOnly: true });
  };
  if (!branch.branchName) return null;
  return (
    <Touchable role="link" onPress={openMap} style={styles.link}>
      <Text xClass={['Hyperlink2', 'dodgerblue', 'flexShrink']}>{branch.branchName}</Text>
      <ExternalLink aria-hidden width={18} height={18} color={Theme.Colors.brand.dodgerblue} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  block: { gap: 15 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 24 },
});
