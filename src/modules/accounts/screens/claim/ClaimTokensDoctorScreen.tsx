import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { ScreenNames } from '../../routeNames';
import { PatientDoctorItem } from './PatientDoctorItem';
import { findSavedRecord } from './savedRecords';

type Props = ScreenProps<'Flow__Accounts/ClaimTokensDoctorScreen'>;

/**
 * Lists patient records that an older version of the app has saved. The patient can add each record to the account or
 * delete it.
 */
export function ClaimTokensDoctorScreen({ route: { params = {} } }: Props) {
  const { doctorID, unclaimedProfiles: patientTokens = [], tokenErrorMessage: errorMessages = {} } = params;
  const hasInvalidParams = !doctorID;
  const navigation = useNavigation();
  const systemState = useAppSelector((state) => state.System);
  const savedRecords = patientTokens.flatMap((token) => {
    const { doctor, patient } = findSavedRecord(systemState, token) ?? {};
    return doctor && patient ? [{ token, doctor, patient }] : [];
  });
  useGoBackWhenEmpty(hasInvalidParams || savedRecords.length === 0);

  return (
    <PlainScreen title="Claim profile">
      <View style={{ paddingHorizontal: Theme.Spacing.LARGE }}>
        {savedRecords.map(({ token, doctor, patient }) => (
          <PatientDoctorItem
            key={token}
            token={token}
            doctorUser={doctor}
            patientUser={patient}
            tokenErrorMessage={errorMessages[token]}
            onPress={() => navigation.navigate(ScreenNames.ClaimTokenProfile, { token })}
            deleteOnPress={() => store.dispatch(System.removeSpecificTokenData(token))}
          />
        ))}
      </View>
    </PlainScreen>
  );
}
