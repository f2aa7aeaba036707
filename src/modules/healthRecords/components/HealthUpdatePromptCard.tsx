import { useNavigation } from '@react-navigation/native';
import HealthUpdateIcon from '@tabler/icons/outline/clipboard-heart.svg';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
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
import type { HealthResponse } from '../healthUpdate/schemas';
import { getDate, getStatus } from '../healthUpdate/status';
import { useHealthResponse, useHealthUpdateProgress } from '../healthUpdate/useHealthResponse';
import { HealthUpdateProgress } from './HealthUpdateProgress';

export type HealthUpdatePromptProps = {
  patient?: AnyPerson;
  responseid?: string;
  /** Without it the card fetches the questionnaire itself. */
  healthFormData?: HealthResponse;
  token?: string;
  source?: string;
  title?: string;
  isOutline?: boolean;
  hideButton?: boolean;
  appointmentDate?: string;
};

type Labels = { word: string; button?: { title: string; xClass: 'btn004Blue' | 'btn004Unselected' } };

const { completed, created, draft, expired, inProgress } = HealthUpdateStatuses;
const { dodgerblue, gray100, gray400 } = Theme.Colors.brand;

const sent: Labels = { word: 'Sent', button: { title: 'Answer', xClass: 'btn004Blue' } };
const begun: Labels = { word: 'Updated', button: { title: 'Resume', xClass: 'btn004Blue' } };
const labels: Record<string, Labels> = {
  [draft]: begun,
  [inProgress]: begun,
  [completed]: { word: 'Logged', button: { title: 'View Summary', xClass: 'btn004Unselected' } },
  [expired]: { word: 'Expired' },
};

/** Where the questions before a visit stand, and the way to them. */
export function HealthUpdatePromptCard(props: HealthUpdatePromptProps) {
  const { patient, responseid, healthFormData, token, source } = props;
  const navigation = useNavigation();
  const name = usePatientName(patient, 'firstName');
  const { response = healthFormData, hasFailed } = useHealthResponse(healthFormData ? {} : { responseid });
  const progress = useHealthUpdateProgress(responseid);
  useLoadEvent(props);

  const status = response ? getStatus(response) : progress === 1 ? completed : created;
  const isExpired = status === expired;
  const question = `How's ${name || 'your baby'}?`;
  if (hasFailed) {
    return (
      <View aria-disabled style={[styles.card, styles.outline]}>
        <View style={styles.faded}>
          <Header isExpired={isExpired} title={question} line="Failed to retrieve information" />
        </View>
      </View>
    );
  }

  const { word, button } = labels[status] ?? sent;
  const date = response && toPhil(getDate(response), dateFormatShortMonth);
  const showsButton = button && !props.hideButton;
  const open = () => responseid && navigation.navigate(ScreenNames.profileHealthUpdate, { responseid, source, token });
  return (
    <ShadowPanel
      {...(showsButton && pressableGroupProps)}
      onPress={isExpired ? undefined : open}
      style={[styles.card, props.isOutline && styles.outline]}
    >
      <Header isExpired={isExpired} title={props.title ?? question} line={date ? `${word}: ${date}` : word} />
      {status === draft && progress > 0 && <HealthUpdateProgress progress={progress} />}
      {showsButton && <Button {...button} isLoading={!!responseid && !response} onPress={open} style={styles.button} />}
    </ShadowPanel>
  );
}

function useLoadEvent({ source, token, appointmentDate }: HealthUpdatePromptProps) {
  const { doctor } = useDoctorFromToken(token);
  const log = useEffectEvent(() =>
    logEvent('appt_healthform_load')({ token, date: appointmentDate, selectedDoctor: doctor?.usertag }),
  );
  useEffect(() => {
    if (source === 'appt') log();
  }, [source]);
}

const Header = ({ isExpired, title, line }: { isExpired: boolean; title: string; line: string }) => (
  <View style={styles.header}>
    <HealthUpdateIcon aria-hidden width={32} height={32} color={isExpired ? gray400 : dodgerblue} />
    <View style={styles.words}>
      <Text xClass="Body2" numberOfLines={2} maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}>
        {title}
      </Text>
      <Text xClass={['Label1', 'gray600']} allowFontScaling={false}>
        {line}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { alignSelf: 'stretch', gap: 12, padding: 12, backgroundColor: 'white' },
  outline: { borderWidth: 1, borderColor: gray100, borderRadius: 10, boxShadow: 'none' },
  faded: { opacity: 0.3 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flexShrink: 1, gap: 2 },
  button: { alignSelf: 'stretch' },
});
