import Store from '@tabler/icons/outline/building-store.svg';
import FileText from '@tabler/icons/outline/file-text.svg';
import Flask from '@tabler/icons/outline/flask.svg';
import Folder from '@tabler/icons/outline/folder.svg';
import Forms from '@tabler/icons/outline/forms.svg';
import MapPin from '@tabler/icons/outline/map-pin.svg';
import PhoneCall from '@tabler/icons/outline/phone-call.svg';
import Truck from '@tabler/icons/outline/truck-delivery.svg';
import type { FC, ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/avatars/Avatar';

type OrderStep = {
  id?: number;
  title: string;
  subtitle?: string;
  icon?: FC<SvgProps>;
  iconWidth?: DimensionValue;
  user?: AvatarProps['avatarUser'];
};

const OrderStepsInfo = {
  GoToFiles: { id: 1, title: 'Go to Records', subtitle: 'Pumunta sa Records', icon: Folder, iconWidth: '83.72%' },
  Prescription: {
    id: 2,
    title: 'Select Prescription and tap Order',
    subtitle: 'Piliin ang Reseta at pindutin ang Order',
    icon: FileText,
    iconWidth: '62.22%',
  },
  ChooseAPharmacy: { id: 3, title: 'Choose a Pharmacy', subtitle: 'Pumili ng Parmasya', icon: Store },
  ChooseALaboratory: { title: 'Choose a laboratory', subtitle: 'Mamili ng laboratory', icon: Flask },
  ChooseALaboratoryBranch: { title: 'Select a branch', subtitle: 'Mamili ng branch', icon: MapPin, iconWidth: 43 },
  OrderDetails: {
    id: 4,
    title: 'Enter Order Details',
    subtitle: 'Ilagay ang Detalye ng Order',
    icon: Forms,
    iconWidth: '62.22%',
  },
  WaitForCall: {
    id: 5,
    title: 'Wait for a Call',
    subtitle: 'Hintayin ang Tawag',
    icon: PhoneCall,
    iconWidth: '77.78%',
  },
  Receive: {
    id: 6,
    title: 'Receive and Pay Order',
    subtitle: 'Tanggapin at Bayaran ang Order',
    icon: Truck,
    iconWidth: '70.86%',
  },
  VisitBranch: { title: 'Visit the Branch' },
} satisfies Record<string, OrderStep>;

type Props = { stepID?: keyof typeof OrderStepsInfo; orderStepData?: OrderStep; children?: ReactNode };

/** A header that shows to which step of an order the screen belongs. @unused */
export function ScreenHeaderOrderStep({ stepID, orderStepData, children }: Props) {
  const step: OrderStep | undefined = orderStepData ?? (stepID && OrderStepsInfo[stepID]);
  return (
    <View style={styles.header}>
      {step && (
        <View style={styles.row}>
          <View style={styles.icon}>
            <StepIcon {...step} />
          </View>
          <View style={styles.texts}>
            <Text role="heading" xClass="_titleMedium">
              {step.title}
            </Text>
            {!!step.subtitle && <Text xClass="labelColor">{step.subtitle}</Text>}
          </View>
        </View>
      )}
      {children}
    </View>
  );
}

function StepIcon({ user, icon: Icon, iconWidth = '100%' }: OrderStep) {
  if (user) return <Avatar avatarUser={user} />;
  if (!Icon) return null;
  return (
    <View aria-hidden style={{ width: iconWidth, aspectRatio: 1 }}>
      <Icon width="100%" height="100%" strokeWidth={1.2} color={Theme.Colors.brand.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { width: '100%', gap: 15, padding: 20, borderBottomWidth: 1, borderBottomColor: Theme.Colors.brand.lighter },
  row: { flexDirection: 'row', alignItems: 'center', gap: 15 },
  icon: { width: 50, alignItems: 'center' },
  texts: { flex: 1 },
});
