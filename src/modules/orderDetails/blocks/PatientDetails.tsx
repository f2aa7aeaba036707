import { Fragment } from 'react';
import { View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { isSeniorCitizen } from '@/core/dates/age';
import type { Time } from '@/core/dates/instants';
import { toPhil } from '@/core/dates/philippineTime';
import { Language } from '@/texts/Language';

import { OrderFiles } from '../components/OrderFiles';
import { OrderIds } from '../components/OrderIds';
import type { OrderFile } from '../documents';
import { Preview } from './Preview';

type Patient = {
  firstname?: string;
  middlename?: string;
  lastname?: string;
  birthdate?: Time;
  gender?: number;
  /** The upload ids of the pictures of the patient's ID card for a discount. */
  ids?: string[];
  prescriptions?: OrderFile[];
};

type Booking = { orderData?: Patient[] };

export function PatientDetails({ orderData: booking }: { orderData?: Booking }) {
  if (!booking) return null;
  const patients = booking.orderData ?? [];
  return (
    <View style={{ gap: 15 }}>
      <Headings heading={Language.get('txt774')} />
      {patients.map((patient, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: patients have no ids
        <Fragment key={index}>
          {index > 0 && <DashDivider />}
          {patients.length > 1 && <Text role="heading" xClass="Title3">{`Patient ${index + 1}`}</Text>}
          <Preview
            formName={`PCRTestsPatientDetails_${index}`}
            items={createItems(patient)}
            itemIDsByRow={itemIDsByRow}
            sharedData={patient}
          />
        </Fragment>
      ))}
    </View>
  );
}

const itemIDsByRow = [['firstname', 'middlename'], 'lastname', ['dateofbirth', 'sex'], 'ID', 'prescriptions'];

/** The back end's `gender` is an index of this list. */
const sexLabels = ['Male', 'Female'];

const createItems = ({
  firstname,
  middlename,
  lastname,
  birthdate,
  gender,
  ids: idPictures,
  prescriptions,
}: Patient) => [
  { id: 'firstname', label: Language.get('txt804'), value: firstname },
  { id: 'middlename', label: Language.get('txt870'), value: middlename, visible: !!middlename },
  { id: 'lastname', label: Language.get('txt805'), value: lastname },
  { id: 'dateofbirth', label: Language.get('txt151'), value: toPhil(birthdate, 'MMM DD, YYYY') || 'N/A' },
  { id: 'sex', label: Language.get('txt152'), value: (gender !== undefined && sexLabels[gender]) || 'Unknown' },
  {
    id: 'ID',
    label: Language.get(isSeniorCitizen(birthdate) ? 'txt525' : 'txt526'),
    component: DiscountID,
    visible: !!idPictures?.length,
  },
  { id: 'prescriptions', component: LabRequests, visible: !!prescriptions?.length },
];

type ItemProps = { sharedData?: Patient };

const DiscountID = ({ sharedData }: ItemProps) => <OrderIds files={sharedData?.ids ?? []} hideLabel />;

const LabRequests = ({ sharedData }: ItemProps) => (
  <View style={{ marginTop: 10 }}>
    <OrderFiles title="Added Lab Request" files={sharedData?.prescriptions ?? []} />
  </View>
);
