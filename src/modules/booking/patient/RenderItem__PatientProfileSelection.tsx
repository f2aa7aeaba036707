import AddPerson from '@tabler/icons/outline/user-plus.svg';
import { type ReactNode, useEffect, useEffectEvent, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { Touchable } from '@/components/buttons/Touchable';
import { useErrorAria } from '@/components/inputs/useErrorAria';
import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { useAppSelector } from '@/core/store/useAppSelector';
import { InviteFeeType } from '@/modules/appointments/constants';
import { ErrorText, requiredText } from '@/modules/forms/engine/FieldLabel';
import { FormComponent } from '@/modules/forms/FormComponent';
import { isInvalid } from '@/modules/forms/validateItem';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { hasMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import type { StoredPatient } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import { NEW_PATIENT } from '../constants';
import { getPatientKeys } from '../form/bookingContext';
import { getSelectedClinic, isOnline } from '../formData';
import { connectSubForms, subFormValidator } from '../subForms';
import type { BookingItemProps, PatientItems } from '../types';
import { isSenior } from './discountID';
import {
  createPatientData,
  type PatientSharedData,
  profileOrder,
  profileOrder_withoutMobileNumber,
} from './patientData';

/** Seven rows of three cards fill the screen of a phone. The other cards render later. */
const initialCardCount = 21;

/**
 * A senior citizen needs another type of ID for a discount than a younger person with disability (PWD). If a new
 * birthdate changes the required type, removes the uploaded ID.
 */
function removeWrongDiscountID(patient: PatientItems, previousPatient: PatientItems): PatientItems {
  const needsSameID = isSenior(patient) === isSenior(previousPatient);
  if (needsSameID) return patient;
  return { ...patient, scpwdid: patient.scpwdid && { ...patient.scpwdid, value: null } };
}

/** Asks who needs the consultation: an existing or a new patient of the doctor. Asks for a new patient's details. */
export function RenderItem__PatientProfileSelection(props: BookingItemProps<'patientProfile'>) {
  const { item, formData, sharedData } = props;
  const { hasMissingPatients, doctorID, bookingDetails, doctor, inviteData, formConfiguration } = sharedData;
  const { hasProfiles, showMobileNumberFirst } = formConfiguration;
  // Read the patients from the store, because some of them can arrive after the form has opened.
  const existingPatientKeys = useAppSelector((state) => getPatientKeys(state, doctorID), shallowEqual);
  const patientKeys = [...existingPatientKeys, NEW_PATIENT];
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const account = useAppSelector((state) => state.Account.details);
  const { openSubForm, subFormProps } = connectSubForms('patientProfile', props, removeWrongDiscountID);

  const selectPatient = (key: string) =>
    openSubForm(key, (existingItems) => {
      if (existingItems) return existingItems;
      const isNewPatient = key === NEW_PATIENT;
      const patientDetails = isNewPatient ? (bookingDetails ?? account) : patients[key];
      return createPatientData(patientDetails, { isNew: isNewPatient, ageRestriction: doctor?.BookingMinMaxAge });
    });
  const selectOnlyOption = useEffectEvent(() => {
    if (!hasProfiles) selectPatient(NEW_PATIENT);
  });
  useEffect(() => selectOnlyOption(), []);

  const clinic = getSelectedClinic(formData, sharedData);
  const isOnlineConsultation = isOnline(formData);
  const feeType = inviteData?.invitefeetype || InviteFeeType.Clinic;
  const paysClinicFee = feeType === InviteFeeType.Clinic;
  const patientSharedData = useMemo(
    (): PatientSharedData => ({ clinic, isOnlineConsultation, paysClinicFee }),
    [clinic, isOnlineConsultation, paysClinicFee],
  );

  const selectedKey = item.value ?? '';
  const selectedPatient = item.formDataByID[selectedKey];
  // After a patient is selected, the fields with the patient's details show their own error messages.
  const error = !selectedKey && isInvalid(item) && requiredText;
  const errorAria = useErrorAria(error);
  const needsMobileNumber = selectedKey === NEW_PATIENT && !showMobileNumberFirst;
  const renderCard = (key: string) => {
    const cardProps = { isSelected: key === selectedKey, onPress: () => selectPatient(key) };
    if (key === NEW_PATIENT) return <NewPatientCard key={key} {...cardProps} />;
    return <PatientCard key={key} {...cardProps} patient={patients[key]} />;
  };
  return (
    <View style={styles.item}>
      {error && <ErrorText {...errorAria.error}>{error}</ErrorText>}
      {hasProfiles && hasMissingPatients && <MissingPatientsNote />}
      {hasProfiles && (
        <View role="radiogroup" aria-label={Language.get('txt529')} {...errorAria.field} style={styles.cards}>
          {patientKeys.slice(0, initialCardCount).map(renderCard)}
          <BelowTheFold>{patientKeys.slice(initialCardCount).map(renderCard)}</BelowTheFold>
        </View>
      )}
      {selectedPatient && (
        <FormComponent
          {...subFormProps}
          formName="PatientProfile"
          targetData={selectedKey}
          data={selectedPatient}
          order={needsMobileNumber ? profileOrder : profileOrder_withoutMobileNumber}
          sharedData={patientSharedData}
          colGap={10}
        />
      )}
    </View>
  );
}

RenderItem__PatientProfileSelection.__validator = subFormValidator;

/** Shows that some patients could not be loaded. They appear in the list as soon as they are loaded. */
function MissingPatientsNote() {
  const hasMissingRecords = useAppSelector(hasMissingDetails);
  const { isIncomplete, refreshing, refreshFunc } = TokenData.useValue();
  if (!hasMissingRecords) return null;
  if (!isIncomplete && !refreshing) return null;
  return <LoadErrorLine contentName="Some patient profiles" onRetry={refreshFunc} isRetrying={refreshing} />;
}

type CardProps = { isSelected: boolean; onPress: () => void };

function PatientCard({ patient, isSelected, onPress }: CardProps & { patient?: StoredPatient }) {
  const patientName = usePatientName(patient, 'firstName');
  return (
    <SelectableCard isSelected={isSelected} onPress={onPress}>
      <Avatar avatarUser={userMaker(patient)} size={48} avatarStyle={{ backgroundColor: getCardColor(isSelected) }} />
      <Text numberOfLines={3} xClass={['Body5', 'textCenter', isSelected ? 'purpleColor' : 'darkText']}>
        {patientName}
      </Text>
    </SelectableCard>
  );
}

const NewPatientCard = ({ isSelected, onPress }: CardProps) => (
  <SelectableCard isSelected={isSelected} onPress={onPress}>
    <View aria-hidden style={[styles.circle, { backgroundColor: getCardColor(isSelected) }]}>
      <AddPerson width={26} height={26} color={white} />
    </View>
    <Text numberOfLines={3} xClass={['Body3', 'textCenter', isSelected ? 'purpleColor' : 'gray400']}>
      Add New
    </Text>
  </SelectableCard>
);

const SelectableCard = ({ isSelected, onPress, children }: CardProps & { children: ReactNode }) => (
  <Touchable
    role="radio"
    aria-checked={isSelected}
    onPress={onPress}
    style={[styles.card, { borderColor: getCardColor(isSelected) }]}
  >
    {children}
  </Touchable>
);

const { purple, gray200, white } = Theme.Colors.brand;
const getCardColor = (isSelected: boolean) => (isSelected ? purple : gray200);

const styles = StyleSheet.create({
  item: { gap: 20 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    width: 96,
    minHeight: 96,
    padding: 5,
    borderWidth: 1,
    borderRadius: 10,
  },
  circle: { alignItems: 'center', justifyContent: 'center', width: 48, height: 48, borderRadius: 24 },
});
