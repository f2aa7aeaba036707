import AddPerson from '@tabler/icons/outline/user-plus.svg';
import { useEffect, useEffectEvent, useMemo } from 'react';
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
import type { PatientRecord } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import { clinicOf, isOnline } from '../answers';
import { NEW_PATIENT } from '../constants';
import { profileKeysAt } from '../form/known';
import { subForms, subFormValidator } from '../subForms';
import type { BookingItemProps, PatientItems } from '../types';
import { isSenior } from './discountID';
import { createPatientData, type PatientShared, profileOrder, profileOrder_withoutMobileNumber } from './patientData';

/** Seven rows of three fill a phone's screen. */
const cardsInSight = 21;

/** An ID that was attached as the one kind doesn't pass for the other. */
const withFittingID = (patient: PatientItems, before: PatientItems): PatientItems =>
  isSenior(patient) === isSenior(before)
    ? patient
    : { ...patient, scpwdid: patient.scpwdid && { ...patient.scpwdid, value: null } };

/** For whom the consultation is: somebody whom the doctor knows, or a new patient with their details. */
export function RenderItem__PatientProfileSelection(props: BookingItemProps<'patientProfile'>) {
  const { item, formData, sharedData } = props;
  const { lacksPatients, doctorID, bookingDetails, doctor, inviteData, formConfiguration } = sharedData;
  const { hasProfiles, showMobileNumberFirst } = formConfiguration;
  // Some may come late.
  const keys = [...useAppSelector((state) => profileKeysAt(state, doctorID), shallowEqual), NEW_PATIENT];
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const account = useAppSelector((state) => state.Account.details);
  const { open, wiring } = subForms('patientProfile', props, withFittingID);

  const choose = (key: string) =>
    open(key, (known) => {
      if (known) return known;
      const isNew = key === NEW_PATIENT;
      return createPatientData(isNew ? (bookingDetails ?? account) : patients[key], isNew, doctor?.BookingMinMaxAge);
    });
  const chooseTheOnlyOne = useEffectEvent(() => hasProfiles || choose(NEW_PATIENT));
  useEffect(() => void chooseTheOnlyOne(), []);

  const [clinic, online] = [clinicOf(formData, sharedData), isOnline(formData)];
  const paysClinicFee = (inviteData?.invitefeetype || InviteFeeType.Clinic) === InviteFeeType.Clinic;
  const shared = useMemo((): PatientShared => ({ clinic, online, paysClinicFee }), [clinic, online, paysClinicFee]);

  const selected = item.value ?? '';
  const patient = item.formDataByID[selected];
  // Whoever is chosen has a form that marks its own fields.
  const error = !selected && isInvalid(item) && requiredText;
  const tie = useErrorAria(error);
  const asksNumber = selected === NEW_PATIENT && !showMobileNumberFirst;
  const cardOf = (key: string) => (
    <Profile
      key={key}
      isNew={key === NEW_PATIENT}
      patient={patients[key]}
      selected={key === selected}
      onPress={() => choose(key)}
    />
  );
  return (
    <View style={styles.item}>
      {error && <ErrorText {...tie.error}>{error}</ErrorText>}
      {hasProfiles && lacksPatients && <MissingPatients />}
      {hasProfiles && (
        <View role="radiogroup" aria-label={Language.get('txt529')} {...tie.field} style={styles.cards}>
          {keys.slice(0, cardsInSight).map(cardOf)}
          <BelowTheFold>{keys.slice(cardsInSight).map(cardOf)}</BelowTheFold>
        </View>
      )}
      {patient && (
        <FormComponent
          {...wiring}
          formName="PatientProfile"
          targetData={selected}
          data={patient}
          order={asksNumber ? profileOrder : profileOrder_withoutMobileNumber}
          sharedData={shared}
          colGap={10}
        />
      )}
    </View>
  );
}

RenderItem__PatientProfileSelection.__validator = subFormValidator;

/** They are also asked for by themselves, and can be chosen as soon as they have come. */
function MissingPatients() {
  const lacksAny = useAppSelector(hasMissingDetails);
  const { isIncomplete, refreshing, refreshFunc } = TokenData.useValue();
  if (!lacksAny || !(isIncomplete || refreshing)) return null;
  return <LoadErrorLine contentName="Some patient profiles" onRetry={refreshFunc} isRetrying={refreshing} />;
}

type ProfileProps = { isNew: boolean; patient?: PatientRecord; selected: boolean; onPress: () => void };

function Profile({ isNew, patient, selected, onPress }: ProfileProps) {
  const color = selected ? purple : gray200;
  const name = usePatientName(patient, 'firstName');
  const nameColor = selected ? 'purpleColor' : isNew ? 'gray400' : 'darkText';
  return (
    <Touchable role="radio" aria-checked={selected} onPress={onPress} style={[styles.card, { borderColor: color }]}>
      {isNew ? (
        <View aria-hidden style={[styles.circle, { backgroundColor: color }]}>
          <AddPerson width={26} height={26} color={white} />
        </View>
      ) : (
        <Avatar avatarUser={userMaker(patient)} size={48} avatarStyle={{ backgroundColor: color }} />
      )}
      <Text numberOfLines={3} xClass={[isNew ? 'Body3' : 'Body5', 'textCenter', nameColor]}>
        {isNew ? 'Add New' : name}
      </Text>
    </Touchable>
  );
}

const { purple, gray200, white } = Theme.Colors.brand;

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
