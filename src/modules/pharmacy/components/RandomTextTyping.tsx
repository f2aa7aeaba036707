import { useEffect, useEffectEvent, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { systemName } from '@/platform/device/device';

export const SEARCH_TERMS = ['paracetamol', 'face masks', 'diapers', 'food supplement'];

const typingDuration = 800;
const pauseDuration = 3000;
const startDelay = systemName === 'android' ? 400 : 0;

type Props = { searchTerms: string[]; onChangeIndex?: (index: number) => void };

/** An animation that types a search term, deletes it and continues with a random other term. */
export function RandomTextTyping({ searchTerms, onChangeIndex }: Props) {
  const isFocused = useIsFocused();
  const [isReady, setIsReady] = useState(startDelay === 0);
  const [index, setIndex] = useState(0);
  const [visibleText, setVisibleText] = useState('');
  const searchTerm = searchTerms[index] ?? '';
  const otherTermsCount = searchTerms.length - 1;

  const selectOtherTerm = useEffectEvent(() => {
    const steps = 1 + Math.floor(Math.random() * otherTermsCount);
    const newIndex = (index + steps) % searchTerms.length;
    onChangeIndex?.(newIndex);
    setIndex(newIndex);
  });

  useEffect(() => {
    if (!searchTerm || !isFocused) return;
    let timer: ReturnType<typeof setTimeout>;
    const runAfter = (milliseconds: number, task: () => void) => {
      timer = setTimeout(task, milliseconds);
    };
    const letterDuration = Math.ceil(typingDuration / searchTerm.length);

    const deleteLetters = (visibleLength: number) =>
      runAfter(letterDuration, () => {
        if (visibleLength < 0) return selectOtherTerm();
        setVisibleText(searchTerm.slice(0, visibleLength));
        deleteLetters(visibleLength - 1);
      });
    const typeLetters = (visibleLength: number) =>
      runAfter(letterDuration, () => {
        setVisibleText(searchTerm.slice(0, visibleLength));
        if (visibleLength < searchTerm.length) typeLetters(visibleLength + 1);
        else if (otherTermsCount > 0) runAfter(pauseDuration, () => deleteLetters(visibleLength));
      });

    if (isReady) typeLetters(0);
    else runAfter(startDelay, () => setIsReady(true));
    return () => clearTimeout(timer);
  }, [searchTerm, otherTermsCount, isReady, isFocused]);

  return (
    <Text aria-hidden xClass="Placeholder" numberOfLines={1}>
      {visibleText}
    </Text>
  );
}
