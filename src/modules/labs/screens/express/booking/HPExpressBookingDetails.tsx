/*
 * Collects the branch, the appointment time and the contact details for an express booking. The
 * inputs don't pass values to each other. They share the form's state, in which each one reads and
 * writes the field of the `FormField` around it. The branch and the date depend on each other: the
 * date picker takes its opening hours from the selected branch, and a change of branch resets the
 * date.
 */
import { useContext, useId } from 'react';
import { View } from 'react-native';

import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { FieldDateOld } from '@/modules/forms/fieldKit/FieldDateOld';
import { FieldPhoneNumber } from '@/modules/forms/fieldKit/FieldPhoneNumber';
import { FieldText } from '@/modules/forms/fieldKit/FieldText';
import { FieldLabelContext, FormField } from '@/modules/forms/fieldKit/FormField';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import type { City } from '@/modules/selectors/cities/cities';
import type { ItemResult } from '@/modules/selectors/items/types';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { Language } from '@/texts/Language';

import { getAllowedDaysFromHPSchedule } from '../../../branchHours';
import { BookingDetailsHeading } from '../../../components/BookingDetailsHeading';
import { CityRow } from '../../../components/CityRow';
import { FieldNames } from '../../../express/fieldNames';
import { StepPage } from '../StepPage';
import { HPExpressBranchLocation } from './HPExpressBranchLocation';

/** The second step of an express booking. Each `FormField` provides its `fieldName` to the input inside it. */
export const HPExpressBookingDetails = () => (
  <StepPage>
    <RequiredFieldsNote />
    <BookingDetailsHeading />
    <View style={{ gap: 10 }}>
      <FormField fieldName={FieldNames.location} title="Location">
        <HPExpressBranchLocation />
      </FormField>
      <FormField fieldName={FieldNames.dateAndTime} title={Language.get('txt1391')}>
        <DateAndHour />
      </FormField>
      <FormField fieldName={FieldNames.contactPerson} title={Language.get('txt101')}>
        <FieldText />
      </FormField>
      <FormField fieldName={FieldNames.mobileNumber} title={Language.get('txt102')}>
        <FieldPhoneNumber singleCode />
      </FormField>
      <FormField fieldName={FieldNames.street} title={Language.get('txt103')}>
        <FieldText />
      </FormField>
      <FormField fieldName={FieldNames.city} title={Language.get('txt620')}>
        <HPExpressCity />
      </FormField>
    </View>
  </StepPage>
);

/**
 * Reads the branch by its field name, because the surrounding `FormField` belongs to the date and
 * time. When another branch is selected, this component renders again and passes the new schedule
 * to the date picker.
 */
function DateAndHour() {
  const { field: branchField } = useFormField<BranchRecord>(FieldNames.location);
  // Undefined until a branch is selected. `getAllowedDaysFromHPSchedule` is called in that case
  // too, so it has to accept a missing schedule.
  const schedule = branchField?.value?.schedule;
  return (
    <FieldDateOld
      placeholder="Select Date & Time"
      subtitle={(field) => withTimezoneNote(field?.extraInfo?.timeBlock?.description)}
      extraScreenParams={{ __modifier: 'HPExpress', schedule, allowedDays: getAllowedDaysFromHPSchedule(schedule) }}
    />
  );
}

/**
 * Calls `useFormField` without a name, so it uses the city field of the surrounding `FormField`.
 * Outside a `FormField`, it would have no field to work with.
 */
function HPExpressCity() {
  const { field, setField } = useFormField<City>();
  const { errorAriaProps } = useContext(FieldLabelContext);
  const handleSelection = ({ value: selectedCities }: ItemResult<City>) => {
    // The list returns an array, even though the patient can only select one city.
    const [selectedCity] = selectedCities;
    // If the list returns an empty array, `selectedCity` is undefined, and the field is emptied
    // and marked as invalid.
    setField({ value: selectedCity, valid: !!selectedCity });
  };
  // The list of cities returns its result in a route param with this name. `handleSelection` then runs.
  const resultParamName = useId();
  const returnTarget = useReturnTarget<ItemResult<City>>(resultParamName, handleSelection);
  return (
    <CityRow city={field?.value} valid={field?.valid} returnTarget={returnTarget} errorAriaProps={errorAriaProps} />
  );
}
