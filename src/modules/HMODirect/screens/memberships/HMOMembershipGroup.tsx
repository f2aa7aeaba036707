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
import { useQuery } from '@/core/reading/useQuery';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { FetchAccountDetails } from '@/modules/accounts/details';

import { KnownHMOPartnersInfo } from '../../partners';
import { ScreenNames } from '../../routeNames';
import type { MemberDetails } from '../../schemas';
import { getHMOMembershipDetailsByPartnerCode, hmoUnbind } from '../../service';
import { confirmationModal } from './ConfirmationModal';

const { crimson, dodgerblue, gray100 } = Theme.Colors.brand;

export function HMOMembershipGroup({ partnerCode, memberIds }: { partnerCode: string; memberIds: string[] }) {
  const navigation = useNavigation();
  const { label, logo_square: Logo } = KnownHMOPartnersInfo[partnerCode] ?? {};
  // This request saves the details in the store, where `HMOMembershipMemberRow` reads them.
  const { isBusy: isLoading } = useQuery(() => getHMOMembershipDetailsByPartnerCode(partnerCode), [partnerCode]);

  return (
    <View style={styles.group}>
      <View style={styles.row}>
        {Logo && <Logo aria-hidden width={36} height={36} />}
        <View style={styles.texts}>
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
        {isLoading ? (
          <View style={styles.loading}>
            <ActivityIndicator />
          </View>
        ) : (
          memberIds.map((memberid, index) => (
            <View key={memberid} style={index > 0 && styles.divider}>
              <HMOMembershipMemberRow memberid={memberid} partnercode={partnerCode} />
            </View>
          ))
        )}
      </View>
    </View>
  );
}

async function removeMembership(membership: { memberid: string; partnercode: string }) {
  const response = await hmoUnbind(membership).catch(() => undefined);
  if (!response) return showError('Failed to remove membership from your account');
  if (response.result !== 1) return showError('Unknown error has occurred');
  showSuccess('Membership was successfully removed from your account');
  FetchAccountDetails().catch(() => {});
}

function HMOMembershipMemberRow({ memberid, partnercode }: { memberid: string; partnercode: string }) {
  const modals = useModalController();
  const memberDetails = useAppSelector((state) => state.HMODirect.membershipsDetails[partnercode]?.[memberid]);
  const [removeMember, isRemoving] = useAsyncAction(() => removeMembership({ memberid, partnercode }));
  const askToRemove = () => {
    const title = 'Would you like to remove this from your account?';
    modals.push(confirmationModal, { options: { type: 'danger', title, primaryAction: removeMember } });
  };
  return (
    <View style={[styles.row, styles.member]}>
      <View style={styles.texts}>
        {memberDetails && <Text xClass="Body2">{formatName(memberDetails)}</Text>}
        <Text xClass="Body3">{formatDescription(memberid, memberDetails)}</Text>
      </View>
      {isRemoving ? (
        <View style={styles.button}>
          <ActivityIndicator size="small" />
        </View>
      ) : (
        <Touchable aria-label={`Remove ${memberid}`} onPress={askToRemove} style={styles.button}>
          <Bin color={crimson} />
        </Touchable>
      )}
    </View>
  );
}

/** Returns a name such as "Santos, Maria Teresa Villanueva". */
function formatName({ firstname, middlename, lastname }: MemberDetails): string {
  const givenNames = namesCombinerArgs(firstname, middlename);
  return [lastname, givenNames].filter(Boolean).join(', ');
}

function formatDescription(memberid: string, details?: MemberDetails): string {
  if (!details) return memberid;
  const birthday = toPhil(details.birthdate, dateFormatShortMonth);
  const sex = details.gender === 1 ? 'Female' : 'Male';
  return [memberid, birthday, sex].filter(Boolean).join(' • ');
}

const styles = StyleSheet.create({
  group: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 3 },
  button: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  card: { paddingHorizontal: 12, borderWidth: 1, borderRadius: 10, borderColor: gray100 },
  loading: { alignItems: 'center', padding: 16 },
  member: { paddingVertical: 12 },
  divider: { borderTopWidth: 1, borderTopColor: gray100 },
});
