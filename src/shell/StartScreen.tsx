import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { readAs } from '@/core/requests/readAs';
import { _get } from '@/core/requests/requests';
import { recordOf, text } from '@/core/requests/shapes';

const timeReply = recordOf({ now: text });
const milliSecondsBetweenQuestions = 1000;

export function StartScreen() {
  const now = useServerTime();

  return (
    <View style={styles.screen}>
      <Logo width={72} height={72} />
      <Text xClass="Headline" accessibilityRole="header">
        Tessaline
      </Text>
      <Text xClass="Body1" accessibilityLiveRegion="polite">
        {now === null ? 'The server does not answer. Trying again…' : toPhil(now, dateWithTimeFormat)}
      </Text>
    </View>
  );
}

/** The server's time, kept up to date; null for as long as the server does not answer. */
function useServerTime() {
  const [now, setNow] = useState<string | null>();

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let open = true;
    const ask = async () => {
      const answer = await _get('/time')
        .then(readAs(timeReply))
        .catch(() => null);
      if (!open) return;
      setNow(answer?.now ?? null);
      timer = setTimeout(ask, milliSecondsBetweenQuestions);
    };
    void ask();
    return () => {
      open = false;
      clearTimeout(timer);
    };
  }, []);

  return now;
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.BASE,
    backgroundColor: Theme.Colors.brand.white,
  },
});
