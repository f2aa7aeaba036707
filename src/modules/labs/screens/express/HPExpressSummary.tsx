/*
 * Shows the last step of the express booking, in which the patient checks the order and gives
 * consent. The page builds the order payload from the form and reads nearly all its details from
 * it, rather than from the separate fields. Two parts use the form directly: the contact person's
 * name, and the consent, which is the only field that can be changed here. Times in the order are
 * instants, so they are converted to Philippine time before they are shown.
 */
import { type ReactNode, useContext, useId, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { TextWField } from '@/components/widgets/TextWField';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { formatAppointmentTime, toPhil } from '@/core/dates/philippineTime';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { FormField } from '@/modules/forms/fieldKit/FormField';
import type { TermsResult } from '@/modules/modals/terms/types';
import { PartnerLabLogo } from '@/modules/orderDetails/blocks/logos';
import { OrderFiles } from '@/modules/orderDetails/components/OrderFiles';
import { HPExpressPaymentBreakdown } from '@/modules/orderDetails/prices/HPExpressPaymentBreakdown';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { Language } from '@/texts/Language';

import { ConsentCheckbox } from '../../components/ConsentCheckbox';
import { hasConsented } from '../../consent';
import type { HPExpressOrderPayload } from '../../express/expressForm';
import { FieldNames, FormHPExpress } from '../../express/fieldNames';
import { StepPage, TwoColumns } from './StepPage';

/**
 * The order is built when this page mounts, and again when the patients change. Edits in an
 * earlier step also reach it, because going back closes this page and the next visit mounts it
 * anew. The attached files are those of the first patient, and the list is empty if the order has
 * no patients.
 */
export function HPExpressSummary() {
  const { createFormPayload } = useContext(FormHPExpress.FormSharedActionsContext);
  const patients = FormHPExpress.useFormSelector((formData) => formData.patients?.value);
  // `patients` changes when the tests in a lab request have been fetched. The order then has to include these tests.
  const order: HPExpressOrderPayload = useMemo(() => createFormPayload(), [createFormPayload, patients]);
  // This `address` belongs to the branch. `order.address`, which `BookingDetails` shows, holds the
  // street and city from the booking form.
  const { branchName, address, officeHours } = order.selectedBranch;

  return (
    <StepPage>
      <HPExpressPaymentBreakdown bookingPayload={order} />
      <Section heading="Patient Details">
        {order.orderData.map((patient, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: patients have no id, and their order doesn't change here
          <Patient key={index} {...patient} />
        ))}
      </Section>
      <Section heading="Branch Details">
        <TextWField subtitle="Branch Name" title={branchName} />
        <TextWField subtitle="Address" title={address} />
        <TextWField subtitle="Schedule" title={officeHours} />
      </Section>
      <BookingDetails order={order} />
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

/**
 * With a middle name, the first and middle names share a row and the last name gets its own row.
 * Without one, the first and last names share a row, so no empty column is left. The birthdate is
 * stored as a Philippine midnight: 20 March 1950 is 1950-03-19T16:00Z, and would appear a day
 * early if it were formatted in UTC.
 */
function Patient({ firstname, middlename, lastname, birthdate, gender }: HPExpressOrderPayload['orderData'][number]) {
  const firstNameField = <TextWField subtitle="First Name" title={firstname} />;
  const lastNameField = <TextWField subtitle="Last Name" title={lastname} />;
  return (
    <>
      {middlename ? (
        <>
          <TwoColumns>
            {firstNameField}
            <TextWField subtitle="Middle Name" title={middlename} />
          </TwoColumns>
          {lastNameField}
        </>
      ) : (
        <TwoColumns>
          {firstNameField}
          {lastNameField}
        </TwoColumns>
      )}
      <TwoColumns>
        <TextWField subtitle="Date of Birth" title={toPhil(birthdate, dateFormatShortMonth)} />
        <TextWField subtitle="Sex" title={gender === 0 ? 'Male' : 'Female'} />
      </TwoColumns>
    </>
  );
}

function BookingDetails({ order }: { order: HPExpressOrderPayload }) {
  // The order contains the contact person's name in two parts. Show it as the patient typed it in the form.
  const contactPerson = FormHPExpress.useFormSelector((formData) => formData.contactPerson?.value);
  // The date must be formatted in Philippine time. An appointment at 7 AM on 10 March is 23:00 UTC
  // on 9 March, so the UTC date would be wrong.
  const appointmentDate = toPhil(order.timeOfAppointment, 'ddd, MMM DD, YYYY');
  const timeWithTimezoneNote = formatAppointmentTime(order.timeOfAppointment, 'hh:mm A');
  return (
    <Section heading="Booking Details">
      <TwoColumns>
        <TextWField subtitle="Preferred Date" title={appointmentDate} />
        <TextWField subtitle="Preferred Time" title={timeWithTimezoneNote} />
      </TwoColumns>
      <TwoColumns>
        <TextWField subtitle="Contact Person" title={contactPerson} />
        <TextWField subtitle="Mobile Number" title={order.mobilenumber} />
      </TwoColumns>
      <TextWField subtitle={Language.get('txt103')} title={order.address.street} />
      <TextWField subtitle={Language.get('txt620')} title={order.address.city} />
    </Section>
  );
}

/**
 * Consent can come from two places: the checkbox on this page, and the terms screen that it opens.
 * Both end in `setConsent`, so the value and the validity of the field change together.
 */
function Consent() {
  // The field name is passed explicitly, because this hook runs outside the `FormField` below,
  // which provides the name only to the elements inside it.
  const { field, setField } = useFormField<boolean>(FieldNames.tnc);
  // Without consent, `valid` is null, so that the field shows no error until the patient tries to continue.
  const setConsent = (hasAgreed: boolean) => setField({ value: hasAgreed, valid: hasAgreed ? true : null });
  // The terms screen has the same checkbox, and returns its value in a route param with this name.
  const resultParamName = useId();
  // The terms screen returns a result object, not a boolean. `hasConsented` converts it, so that
  // the field holds the same kind of value as after a tap on the checkbox.
  const handleTermsResult = (termsResult: TermsResult) => setConsent(hasConsented(termsResult));
  const returnTarget = useReturnTarget(resultParamName, handleTermsResult);
  return (
    <FormField fieldName={FieldNames.tnc}>
      <ConsentCheckbox value={field?.value} returnTarget={returnTarget} onChange={setConsent} />
    </FormField>
  );
}

const styles = StyleSheet.create({ section: { gap: 12, marginTop: 10 } });
