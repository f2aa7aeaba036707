import { useEffect, useEffectEvent, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { systemName } from '@/platform/device/device';

export const SEARCH_TERMS = ['paracetamol', 'face masks', 'diapers', 'food supplement'];

const typingTime = 800;
const holdTime = 3000;
const startDelay = systemName === 'android' ? 400 : 0;

type Props = { searchTerms: string[]; onChangeIndex?: (index: number) => void };

/** Types a term, lets it stand, erases it and takes another. It rests while its screen is covered. */
export function RandomTextTyping({ searchTerms, onChangeIndex }: Props) {
  const isFocused = useIsFocused();
  const [isReady, setIsReady] = useState(startDelay === 0);
  const [index, setIndex] = useState(0);
  const [shown, setShown] = useState('');
  const term = searchTerms[index] ?? '';
  const others = searchTerms.length - 1;

  const takeAnother = useEffectEvent(() => {
    const next = (index + 1 + Math.floor(Math.random() * others)) % searchTerms.length;
    onChangeIndex?.(next);
    setIndex(next);
  });

  useEffect(() => {
    if (!term || !isFocused) return;
    let timer: ReturnType<typeof setTimeout>;
    const after = (milliseconds: number, task: () => void) => {
      timer = setTimeout(task, milliseconds);
    };
    const tick = Math.ceil(typingTime / term.length);
    const erase = (length: number) =>
      after(tick, () => {
        if (length < 0) return takeAnother();
        setShown(term.slice(0, length));
        erase(length - 1);
      });
    const type = (length: number) =>
      after(tick, () => {
        setShown(term.slice(0, length));
        if (length < term.length) type(length + 1);
        else if (others > 0) after(holdTime, () => erase(length));
      });

    if (isReady) type(0);
    else after(startDelay, () => setIsReady(true));
    return () => clearTimeout(timer);
  }, [term, others, isReady, isFocused]);

  return (
    <Text aria-hidden xClass="Placeholder" numberOfLines={1}>
      {shown}
    </Text>
  );
}
