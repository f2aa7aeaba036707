import { useEffect, useEffectEvent, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { systemName } from '@/platform/device/device';

export const SEARCH_TERMS = ['paracetamol', 'face masks', 'diapers', 'food supplement'];

const typingDuration = 800;
const pauseDuration = 3000;
const startDelay = systemName === 'android' ? 400 : 0;

type Props = { searchTerms: string[]; onChangeIndex?: (index: number) => void };

/**
 * An animation that types a search term, deletes it and continues with a random other term. The animation stops while
 * another screen is open.
 */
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

    // `length` is the number of letters that are visible.
    const deleteLetters = (length: number) =>
      runAfter(letterDuration, () => {
        if (length < 0) return selectOtherTerm();
        setVisibleText(searchTerm.slice(0, length));
        deleteLetters(length - 1);
      });
    const typeLetters = (length: number) =>
      runAfter(letterDuration, () => {
        setVisibleText(searchTerm.slice(0, length));
        if (length < searchTerm.length) typeLetters(length + 1);
        else if (otherTermsCount > 0) runAfter(pauseDuration, () => deleteLetters(length));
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
