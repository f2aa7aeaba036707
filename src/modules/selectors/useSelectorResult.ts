import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/**
 * Takes each answer that comes under the key, once. Gives what the selector has to be opened with:
 * `const request = useSelectorResult<ItemResult<City>>('city', ({ value }) => setCity(value[0]));`
 */
export function useSelectorResult<Answer>(key: string, take: (answer: Answer) => void) {
  const navigation = useNavigation();
  const route = useRoute();
  const answer = (route.params as Record<string, Answer | undefined> | undefined)?.[key];

  const consume = useEffectEvent((given: Answer) => {
    navigation.setParams({ [key]: undefined } as never);
    take(given);
  });
  useEffect(() => {
    if (answer) consume(answer);
  }, [answer]);

  return { __sourceRequest: key, prevState: { key: route.key, name: route.name } };
}
