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

import { HotlineButton, hotlineTitle } from '../letter/HotlineButton';
import { type LOAResponseParams, paramActionSource } from '../routeNames';
import { loaResponseTexts } from './loaResponseTexts';

function standingOf({ type, response, data }: LOAResponseParams) {
  const isRequest = type === LOAResponseTypes.loarequest;
  const known: readonly number[] = isRequest ? RequestLOAResults : Object.values(LOAVerifyResults);
  return {
    isPending: response === (isRequest ? BookAppointmentResults.HMO__PENDING : LOAVerifyResults.PENDING),
    isInvalidMemID: isRequest && response === BookAppointmentResults.HMO__INVALID_MEMID,
    /** Online there is no desk at which the letter could be had. */
    needsOwnLetter: isRequest && response < 0 && data.selectedConsultationType === 'virtualconsult',
    lacksDetails: !data.memberid || !data.loacode,
    /** Else it may be the status of a check that failed: the patient can go on without it. */
    isKnown: known.includes(response) || response >= 200,
  };
}

/** Tells what the insurer has said of a letter of authorisation, and what the patient can do about it. */
export function LOAResponseModal({ route: { params } }: ScreenProps<'Modal__LOAResponseModal'>) {
  const { prevState, requestID, data } = params;
  const navigation = useNavigation();
  const insurer = useAppSelector(({ Partner }) =>
    Partner.partners.find(({ partnercode }) => partnercode === data.selectedHMO.partnercode),
  );
  const name = insurer?.name ?? 'Health Card';
  const { title, subtitle } = loaResponseTexts(params, { ...insurer, name });
  const { isPending, isInvalidMemID, needsOwnLetter, lacksDetails, isKnown } = standingOf(params);

  const close = () => void (returnTo(prevState) || navigation.goBack());
  useBackKey(() => void (isPending || close()));

  const call = () =>
    lacksDetails
      ? close()
      : navigation.navigate('Modal__MobileList', { mobileList: insurer?.contactnumbers, title: hotlineTitle(name) });

  function goOn() {
    if (!isPending) returnTo(prevState, { __source: paramActionSource.proceed });
    else if (requestID) returnTo(prevState, { __source: paramActionSource.redirect, requestID });
    else navigation.goBack();
  }

  return (
    <ModalWrapper disableBackgroundExit>
      <ModalPanel style={styles.panel}>
        <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
          <View style={styles.picture}>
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
            <View style={styles.hotline}>
              <HotlineButton xClass={['btn008', 'crimson']} insurer={name} onPress={call} />
            </View>
          )}
        </ScrollView>
        {!isInvalidMemID && (isKnown || lacksDetails) && (
          <View style={styles.buttons}>
            <Button
              xClass="btn005Left"
              title={Language.get(isPending ? 'txt1118' : needsOwnLetter ? 'txt1133' : 'txt1084')}
              onPress={goOn}
            />
            <Button
              xClass={['btn005Right', 'crimson']}
              title={lacksDetails ? Language.get('txt1176') : Language.get('txt1085__stringOnly', { strings: [name] })}
              numberOfLines={2}
              onPress={call}
            />
          </View>
        )}
        {!isPending && !lacksDetails && (
          <Touchable aria-label="Close" style={styles.close} onPress={close}>
            <Icon name="close" size={24} />
          </Touchable>
        )}
      </ModalPanel>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  panel: { ...modalContainerBaseV3, flexShrink: 1, overflow: 'hidden' },
  content: { padding: 20 },
  picture: { alignItems: 'center', marginBottom: 15 },
  hotline: { alignItems: 'center', marginTop: 20 },
  buttons: { flexDirection: 'row' },
  close: { position: 'absolute', top: 10, right: 10 },
});
