import { useNavigation } from '@react-navigation/native';
import Plus from '@tabler/icons/outline/plus.svg';
import Bin from '@tabler/icons/outline/trash.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import { useRead } from '@/core/reading/useRead';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { KnownHMOPartnersInfo } from '../../partners';
import { ScreenNames } from '../../routeNames';
import { getHMOMembershipDetailsByPartnerCode, hmoUnbind } from '../../service';
import { confirmationModal } from './ConfirmationModal';

const { crimson, dodgerblue, gray100 } = Theme.Colors.brand;

/** One insurer, with the memberships that the account holds there. */
export function HMOMembershipGroup({ partnerCode, memberIDs }: { partnerCode: string; memberIDs: string[] }) {
  const navigation = useNavigation();
  const { label, logo_square: Logo } = KnownHMOPartnersInfo[partnerCode] ?? {};
  const { isBusy } = useRead(() => getHMOMembershipDetailsByPartnerCode(partnerCode), [partnerCode]);

  return (
    <View style={styles.group}>
      <View style={styles.row}>
        {Logo && <Logo aria-hidden width={36} height={36} />}
        <View style={styles.words}>
          <Text role="heading" xClass="Title3">
            {label}
          </Text>
          <Text xClass={['Label1', 'underline']}>View Benefits and Terms & Conditions</Text>
        </View>
        <Touchable
          aria-label="Add a membership"
          onPress={() => navigation.navigate(ScreenNames.claim, { partnercode: partnerCode })}
          style={styles.button}
        >
          <Plus color={dodgerblue} />
        </Touchable>
      </View>
      <View style={styles.card}>
        {isBusy ? (
          <View style={styles.waiting}>
            <ActivityIndicator />
          </View>
        ) : (
          memberIDs.map((id, place) => (
            <View key={id} style={place > 0 && styles.divided}>
              <HMOMembershipMemberRow memberid={id} partnercode={partnerCode} />
            </View>
          ))
        )}
      </View>
    </View>
  );
}

async function remove(membership: { memberid: string; partnercode: string }) {
  const reply = await hmoUnbind(membership).catch(() => undefined);
  if (reply?.result !== 1) {
    const message = reply ? 'Unknown error has occurred' : 'Failed to remove membership from your account';
    return showError(message);
  }
  showSuccess('Membership was successfully removed from your account');
  FetchAccountDetails().catch(() => {});
}

function HMOMembershipMemberRow({ memberid, partnercode }: { memberid: string; partnercode: string }) {
  const modals = useModalController();
  const details = useAppSelector((state) => state.HMODirect.membershipsDetails[partnercode]?.[memberid]);
  const [primaryAction, isRemoving] = useAsyncAction(() => remove({ memberid, partnercode }));
  const ask = () =>
    modals.push(confirmationModal, {
      options: { type: 'danger', title: 'Would you like to remove this from your account?', primaryAction },
    });
  const facts = details
    ? [toPhil(details.birthdate, dateFormatShortMonth), details.gender === 1 ? 'Female' : 'Male']
    : [];
  return (
    <View style={[styles.row, styles.member]}>
      <View style={styles.words}>
        {details && (
          <Text xClass="Body2">
            {[details.lastname, namesCombinerArgs(details.firstname, details.middlename)].filter(Boolean).join(', ')}
          </Text>
        )}
        <Text xClass="Body3">{[memberid, ...facts].filter(Boolean).join(' • ')}</Text>
      </View>
      {isRemoving ? (
        <View style={styles.button}>
          <ActivityIndicator size="small" />
        </View>
      ) : (
        <Touchable aria-label={`Remove ${memberid}`} onPress={ask} style={styles.button}>
          <Bin color={crimson} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 3 },
  button: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  card: { paddingHorizontal: 12, borderWidth: 1, borderRadius: 10, borderColor: gray100 },
  waiting: { alignItems: 'center', padding: 16 },
  member: { paddingVertical: 12 },
  divided: { borderTopWidth: 1, borderTopColor: gray100 },
});
