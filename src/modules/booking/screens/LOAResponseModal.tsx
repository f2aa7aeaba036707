/*
 * Explains the outcome of an insurer request in a modal and leads the patient to the next step.
 * `interpretResponse` reduces the result code and booking details to a few flags, and these decide
 * the illustration, the buttons and whether the modal can be dismissed. Leaving works through
 * `returnTo`, which hands the previous screen a `__source` param if it should proceed or redirect.
 * While a result is pending, the back key and the close button are unavailable, so the patient
 * must use one of the offered actions.
 */
import { useNavigation } from '@react-navigation/native';
import Alert from '@tabler/icons/outline/exclamation-mark.svg';
import Letter from '@tabler/icons/outline/file-text.svg';
import Hourglass from '@tabler/icons/outline/hourglass.svg';
import Card from '@tabler/icons/outline/id.svg';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Icon } from '@/components/icons/Icon';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { modalContainerBaseV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';
import { useAppSelector } from '@/core/store/useAppSelector';
import {
  BookAppointmentResults,
  LOAResponseTypes,
  LOAVerifyResults,
  RequestLOAResults,
} from '@/modules/appointments/resultCodes';
import { Language } from '@/texts/Language';

import { getHotlineTitle, HotlineButton } from '../loa/HotlineButton';
import { type InsurerResponseParams, paramActionSource } from '../routeNames';
import { getLOAResponseTexts } from './loaResponseTexts';

type ResponseType = InsurerResponseParams['type'];

/**
 * The codes for which the booking can continue. The `Record` type makes the compiler demand an
 * entry for each response type, here and in `pendingResults`.
 */
const knownResults: Record<ResponseType, readonly number[]> = {
  [LOAResponseTypes.loarequest]: RequestLOAResults,
  [LOAResponseTypes.loaverification]: Object.values(LOAVerifyResults),
};
/**
 * The pending code differs by response type, so a code must be compared within its own type.
 */
const pendingResults: Record<ResponseType, number> = {
  [LOAResponseTypes.loarequest]: BookAppointmentResults.HMO__PENDING,
  [LOAResponseTypes.loaverification]: LOAVerifyResults.PENDING,
};

/**
 * Separates the two meanings of `response`. This works as long as the insurer's result codes stay
 * below 200.
 */
const lowestHTTPStatus = 200;

/**
 * `response` is the insurer's result code, which is negative for a rejection. If the request itself has failed,
 * `response` is the HTTP status instead.
 */
function interpretResponse({ type, response, data: bookingDetails }: InsurerResponseParams) {
  const isLOARequest = type === LOAResponseTypes.loarequest;
  const isOnlineConsultation = bookingDetails.selectedConsultationType === 'virtualconsult';
  // With a response of 500, `insurerResult` is undefined, so the result is neither pending nor a
  // rejection, and `canContinueBooking` is true. With -1, it is a rejection, which asks for a
  // manual letter only if this is a request for an online consultation.
  const hasRequestFailed = response >= lowestHTTPStatus;
  const insurerResult = hasRequestFailed ? undefined : response;
  const isRejection = insurerResult !== undefined && insurerResult < 0;
  return {
    isPending: insurerResult === pendingResults[type],
    isInvalidMemID: isLOARequest && insurerResult === BookAppointmentResults.HMO__INVALID_MEMID,
    /** False for a clinic visit, because the patient can get the letter of authorisation (LOA) at the clinic. */
    mustSubmitLOAManually: isLOARequest && isRejection && isOnlineConsultation,
    hasMissingDetails: !bookingDetails.memberid || !bookingDetails.loacode,
    /**
     * False if the insurer's result is unknown. True after a failed request, because the patient can still complete the
     * booking in another way.
     */
    canContinueBooking: hasRequestFailed || knownResults[type].includes(response),
  };
}

/** Shows the insurer's response to the request or the verification of a letter of authorisation (LOA). */
export function LOAResponseModal({ route: { params } }: ScreenProps<'Modal__LOAResponseModal'>) {
  const { prevState, requestID, data } = params;
  const navigation = useNavigation();
  // Looks up the insurer in the store by partner code. It is undefined if no partner matches,
  // hence the optional access and the fallback name below.
  const insurer = useAppSelector(({ Partner }) =>
    Partner.partners.find(({ partnercode }) => partnercode === data.selectedHMO.partnercode),
  );
  const insurerName = insurer?.name ?? 'Health Card';
  const { title, subtitle } = getLOAResponseTexts(params, { ...insurer, name: insurerName });
  const { isPending, isInvalidMemID, mustSubmitLOAManually, hasMissingDetails, canContinueBooking } =
    interpretResponse(params);

  // Goes back one screen if `returnTo` reports that it couldn't return to the given state.
  const close = () => {
    if (!returnTo(prevState)) navigation.goBack();
  };
  // Ignores the back key while the result is pending, so that the patient doesn't leave without
  // choosing an action.
  useBackKey(() => {
    if (!isPending) close();
  });

  const openPhoneNumbers = () =>
    navigation.navigate('Modal__MobileList', {
      mobileList: insurer?.contactnumbers,
      title: getHotlineTitle(insurerName),
    });
  // If details are missing, return to the form, where the patient can complete them.
  const handleSecondaryPress = hasMissingDetails ? close : openPhoneNumbers;
  // Depends on the same flag as `handleSecondaryPress`. The two must change together, or the title
  // would promise a different action.
  const secondaryTitle = hasMissingDetails
    ? Language.get('txt1176')
    : Language.get('txt1085__stringOnly', { strings: [insurerName] });

  // Used only for a result that isn't pending; the button has its own title for a pending one.
  const proceedTitleID = mustSubmitLOAManually ? 'txt1133' : 'txt1084';
  // A settled result lets the previous screen proceed. A pending one redirects it with the request
  // ID, and without an ID the modal just goes back, because there is no request to refer to.
  function handlePrimaryPress() {
    if (!isPending) returnTo(prevState, { __source: paramActionSource.proceed });
    else if (requestID) returnTo(prevState, { __source: paramActionSource.redirect, requestID });
    else navigation.goBack();
  }

  // The flags combine as follows. An invalid member ID replaces the two bottom buttons with the
  // hotline button. An unknown result with complete details shows no bottom buttons, which leaves
  // the close button. If details are missing, the close button is omitted, since the secondary
  // action already closes the modal.
  return (
    <ModalWrapper disableBackgroundExit>
      <ModalPanel style={styles.panel}>
        <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
          <View style={styles.illustration}>
            <LineIllustration
              drawing={isInvalidMemID ? Card : Letter}
              badge={isPending ? Hourglass : Alert}
              badgeColor={isPending ? undefined : Theme.Colors.brand.crimson}
              size={140}
            />
          </View>
          <Text role="heading" xClass={['Title1', 'mb10']}>
            {title}
          </Text>
          <Text xClass="Paragraph1">{subtitle}</Text>
          {isInvalidMemID && (
            <View style={styles.hotlineButton}>
              <HotlineButton xClass={['btn008', 'crimson']} insurerName={insurerName} onPress={handleSecondaryPress} />
            </View>
          )}
        </ScrollView>
        {!isInvalidMemID && (canContinueBooking || hasMissingDetails) && (
          <View style={styles.buttons}>
            <Button
              xClass="btn005Left"
              title={Language.get(isPending ? 'txt1118' : proceedTitleID)}
              onPress={handlePrimaryPress}
            />
            <Button
              xClass={['btn005Right', 'crimson']}
              title={secondaryTitle}
              numberOfLines={2}
              onPress={handleSecondaryPress}
            />
          </View>
        )}
        {!isPending && !hasMissingDetails && (
          <Touchable aria-label="Close" style={styles.closeButton} onPress={close}>
            <Icon name="close" size={24} />
          </Touchable>
        )}
      </ModalPanel>
    </ModalWrapper>
  );
}

/**
 * `flexShrink` lets the panel fit a small screen: a long text then scrolls, while the buttons
 * below the `ScrollView` stay visible. The close button is positioned absolutely, so it takes no
 * space from the content.
 */
const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, flexShrink: 1, overflow: 'hidden' },
  content: { padding: 20 },
  illustration: { alignItems: 'center', marginBottom: 15 },
  hotlineButton: { alignItems: 'center', marginTop: 20 },
  buttons: { flexDirection: 'row' },
  closeButton: { position: 'absolute', top: 10, right: 10 },
});
