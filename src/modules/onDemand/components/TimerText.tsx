import { useEffect, useEffectEvent, useState } from 'react';

import { type StyledTextProps, Text } from '@/components/text/StyledText';
import { instantNow } from '@/core/clock';
import { millisToHMS } from '@/core/dates/durations';
import { toInstant } from '@/core/dates/instants';
import { twoDigits } from '@/core/text';

type Props = {
  /** Counts down to it. */
  target?: string;
  /** Counts up from it, where there is no target. */
  base?: string;
  onEndReached?: () => void;
  onDiffChange?: (milliseconds: number) => void;
  /** False only ticks and reports. */
  showText?: boolean;
  headlineXClass?: StyledTextProps['xClass'];
  headlineStyle?: StyledTextProps['style'];
};

/** A time that changes every second, without drawing anything else anew. */
export function TimerText({ target, base, showText = true, headlineXClass = 'Headline', ...props }: Props) {
  const [shown, setShown] = useState(0);
  const report = useEffectEvent((value: number) => props.onDiffChange?.(value));
  const end = useEffectEvent(() => props.onEndReached?.());

  useEffect(() => {
    const mark = target || base;
    if (!mark) return;
    let hasEnded = false;
    const tick = () => {
      const since = instantNow().diff(toInstant(mark));
      if (!target || since <= 0) {
        report(Math.abs(since));
        return setShown(Math.abs(since) || 0);
      }
      // It goes on: once the phone's clock was set, the server may tell that there is time left.
      setShown(0);
      if (!hasEnded) end();
      hasEnded = true;
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => clearInterval(timer);
  }, [target, base]);

  if (!showText) return null;
  const { hours, minutes, seconds } = millisToHMS(shown);
  const parts = hours ? [hours, minutes, seconds] : [minutes, seconds];
  return (
    <Text role="timer" xClass={headlineXClass} allowFontScaling={false} style={props.headlineStyle}>
      {parts.map(twoDigits).join(':')}
    </Text>
  );
}
