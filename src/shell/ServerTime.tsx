import { useEffect, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { dateWithTimeFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { readAs } from '@/core/requests/readAs';
import { _get } from '@/core/requests/requests';
import { recordOf, text } from '@/core/requests/shapes';

const timeReply = recordOf({ now: text });
const milliSecondsBetweenQuestions = 1000;

/** The server's time on Philippine clocks, or that the server is gone. */
export function ServerTime() {
  const now = useServerTime();
  return (
    <Text xClass="Body1" aria-live="polite">
      {now === null ? 'The server does not answer. Trying again…' : toPhil(now, dateWithTimeFormat)}
    </Text>
  );
}

/** Kept up to date; null for as long as the server does not answer. */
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
