import { useNavigation } from '@react-navigation/native';
import HealthUpdateIcon from '@tabler/icons/outline/clipboard-heart.svg';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { MAX_FONT_SIZE_MULTIPLIER, Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { logEvent } from '@/core/logging/logging';
import { ScreenNames } from '@/modules/BabyBook/routeNames';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { useDoctorFromToken } from '../babies/useDoctorFromToken';
import { HealthUpdateStatuses } from '../constants';
import type { FetchedQuestionnaire } from '../healthUpdate/schemas';
import { getDate, getStatus } from '../healthUpdate/status';
import {
  isProgressComplete,
  useQuestionnaireProgress,
  useQuestionnaireQuery,
} from '../healthUpdate/useQuestionnaireQuery';
import { QuestionnaireProgress } from './QuestionnaireProgress';

export type HealthUpdatePromptProps = {
  patient?: AnyPerson;
  responseid?: string;
  /** If the questionnaire is missing, the card fetches it. */
  healthFormData?: FetchedQuestionnaire;
  token?: string;
  source?: string;
  title?: string;
  isOutline?: boolean;
  hideButton?: boolean;
  appointmentDate?: string;
};

type StatusTexts = { dateLabel: string; button?: { title: string; xClass: 'btn004Blue' | 'btn004Unselected' } };

const { completed, created, draft, expired, inProgress } = HealthUpdateStatuses;
const { dodgerblue, gray100, gray400 } = Theme.Colors.brand;

const newTexts: StatusTexts = { dateLabel: 'Sent', button: { title: 'Answer', xClass: 'btn004Blue' } };
const draftTexts: StatusTexts = { dateLabel: 'Updated', button: { title: 'Resume', xClass: 'btn004Blue' } };
const textsByStatus: Record<string, StatusTexts> = {
  [draft]: draftTexts,
  [inProgress]: draftTexts,
  [completed]: { dateLabel: 'Logged', button: { title: 'View Summary', xClass: 'btn004Unselected' } },
  [expired]: { dateLabel: 'Expired' },
};

/** Shows the status of a questionnaire, and opens the questionnaire when pressed. */
export function HealthUpdatePromptCard(props: HealthUpdatePromptProps) {
  const { patient, responseid, healthFormData, token, source } = props;
  const navigation = useNavigation();
  const babyName = usePatientName(patient, 'firstName');
  // Without ids, `useQuestionnaireQuery` fetches nothing.
  const idsToFetch = healthFormData ? {} : { responseid };
  const { response = healthFormData, hasFailed } = useQuestionnaireQuery(idsToFetch);
  const progress = useQuestionnaireProgress(responseid);
  useLogCardView(props);

  const statusOnPhone = isProgressComplete(progress) ? completed : created;
  const status = response ? getStatus(response) : statusOnPhone;
  const isExpired = status === expired;
  const defaultTitle = `How's ${babyName || 'your baby'}?`;
  if (hasFailed) {
    return (
      <View aria-disabled style={[styles.card, styles.outline]}>
        <View style={styles.faded}>
          <Header isExpired={isExpired} title={defaultTitle} statusText="Failed to retrieve information" />
        </View>
      </View>
    );
  }

  const { dateLabel, button } = textsByStatus[status] ?? newTexts;
  const date = response && toPhil(getDate(response), dateFormatShortMonth);
  const statusText = date ? `${dateLabel}: ${date}` : dateLabel;
  const showsButton = button && !props.hideButton;
  const isLoading = !!responseid && !response;
  function openQuestionnaire() {
    if (responseid) navigation.navigate(ScreenNames.profileHealthUpdate, { responseid, source, token });
  }
  return (
    <ShadowPanel
      {...(showsButton && accessibleGroupProps)}
      onPress={isExpired ? undefined : openQuestionnaire}
      style={[styles.card, props.isOutline && styles.outline]}
    >
      <Header isExpired={isExpired} title={props.title ?? defaultTitle} statusText={statusText} />
      {status === draft && progress > 0 && <QuestionnaireProgress progress={progress} />}
      {showsButton && <Button {...button} isLoading={isLoading} onPress={openQuestionnaire} style={styles.button} />}
    </ShadowPanel>
  );
}

function useLogCardView({ source, token, appointmentDate }: HealthUpdatePromptProps) {
  const { doctor } = useDoctorFromToken(token);
  const logCardView = useEffectEvent(() =>
    logEvent('appt_healthform_load')({ token, date: appointmentDate, selectedDoctor: doctor?.usertag }),
  );
  useEffect(() => {
    if (source === 'appt') logCardView();
  }, [source]);
}

type HeaderProps = { isExpired: boolean; title: string; statusText: string };

const Header = ({ isExpired, title, statusText }: HeaderProps) => (
  <View style={styles.header}>
    <HealthUpdateIcon aria-hidden width={32} height={32} color={isExpired ? gray400 : dodgerblue} />
    <View style={styles.texts}>
      <Text xClass="Body2" numberOfLines={2} maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}>
        {title}
      </Text>
      <Text xClass={['Label1', 'gray600']} allowFontScaling={false}>
        {statusText}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { alignSelf: 'stretch', gap: 12, padding: 12, backgroundColor: 'white' },
  outline: { borderWidth: 1, borderColor: gray100, borderRadius: 10, boxShadow: 'none' },
  faded: { opacity: 0.3 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flexShrink: 1, gap: 2 },
  button: { alignSelf: 'stretch' },
});
