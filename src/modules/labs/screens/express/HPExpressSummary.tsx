import { type ReactNode, useContext, useId, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { TextWField } from '@/components/widgets/TextWField';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { formatVisitTime, toPhil } from '@/core/dates/philippineTime';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { FormField } from '@/modules/forms/fieldKit/FormField';
import type { TermsAnswer } from '@/modules/modals/terms/types';
import { PartnerLabLogo } from '@/modules/orderDetails/blocks/logos';
import { OrderFiles } from '@/modules/orderDetails/components/OrderFiles';
import { HPExpressPaymentBreakdown } from '@/modules/orderDetails/prices/HPExpressPaymentBreakdown';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import { Language } from '@/texts/Language';

import { ConsentCheckbox } from '../../components/ConsentCheckbox';
import { hasConsented } from '../../consent';
import type { HPExpressOrderPayload } from '../../express/expressForm';
import { FieldNames, FormHPExpress } from '../../express/fieldNames';
import { Halves, StepPage } from './StepPage';

export function HPExpressSummary() {
  const { createFormPayload } = useContext(FormHPExpress.FormSharedActionsContext);
  const patients = FormHPExpress.useFormSelector((form) => form.patients?.value);
  // The tests of a request may arrive while this is open.
  const order: HPExpressOrderPayload = useMemo(() => createFormPayload(), [createFormPayload, patients]);
  const { branchName, address, officeHours } = order.selectedBranch;

  return (
    <StepPage>
      <HPExpressPaymentBreakdown bookingPayload={order} />
      <Section heading="Patient Details">
        {order.orderData.map((patient, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: patients are told apart by their place
          <Patient key={place} {...patient} />
        ))}
      </Section>
      <Section heading="Branch Details">
        <TextWField subtitle="Branch Name" title={branchName} />
        <TextWField subtitle="Address" title={address} />
        <TextWField subtitle="Schedule" title={officeHours} />
      </Section>
      <Booking order={order} />
      <Section heading="Attached Lab Requests">
        <OrderFiles files={order.orderData[0]?.prescriptions ?? []} />
      </Section>
      <Section heading="Your lab test(s) will be:">
        <Text xClass={['Body3', 'textCenter']}>Administered and processed by</Text>
        <PartnerLabLogo height={40} />
      </Section>
      <Consent />
    </StepPage>
  );
}

const Section = ({ heading, children }: { heading: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Headings heading={heading} />
    {children}
  </View>
);

function Patient({ firstname, middlename, lastname, birthdate, gender }: HPExpressOrderPayload['orderData'][number]) {
  const last = <TextWField subtitle="Last Name" title={lastname} />;
  return (
    <>
      <Halves>
        <TextWField subtitle="First Name" title={firstname} />
        {middlename ? <TextWField subtitle="Middle Name" title={middlename} /> : last}
      </Halves>
      {!!middlename && last}
      <Halves>
        <TextWField subtitle="Date of Birth" title={toPhil(birthdate, dateFormatShortMonth)} />
        <TextWField subtitle="Sex" title={gender === 0 ? 'Male' : 'Female'} />
      </Halves>
    </>
  );
}

function Booking({ order }: { order: HPExpressOrderPayload }) {
  const contactPerson = FormHPExpress.useFormSelector((form) => form.contactPerson?.value);
  return (
    <Section heading="Booking Details">
      <Halves>
        <TextWField subtitle="Preferred Date" title={toPhil(order.timeOfAppointment, 'ddd, MMM DD, YYYY')} />
        <TextWField subtitle="Preferred Time" title={formatVisitTime(order.timeOfAppointment, 'hh:mm A')} />
      </Halves>
      <Halves>
        <TextWField subtitle="Contact Person" title={contactPerson} />
        <TextWField subtitle="Mobile Number" title={order.mobilenumber} />
      </Halves>
      <TextWField subtitle={Language.get('txt103')} title={order.address.street} />
      <TextWField subtitle={Language.get('txt620')} title={order.address.city} />
    </Section>
  );
}

function Consent() {
  const { field, setField } = useFormField<boolean>(FieldNames.tnc);
  const set = (agrees: boolean) => setField({ value: agrees, valid: agrees || null });
  const request = useSelectorResult<TermsAnswer>(useId(), (answer) => set(hasConsented(answer)));
  return (
    <FormField fieldName={FieldNames.tnc}>
      <ConsentCheckbox value={field?.value} request={request} onChange={set} />
    </FormField>
  );
}

const styles = StyleSheet.create({ section: { gap: 12, marginTop: 10 } });
