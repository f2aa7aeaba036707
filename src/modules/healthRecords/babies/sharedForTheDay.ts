import { shallowEqual } from 'react-redux';

import { getPhilippineToday } from '@/core/clock';

/** Ages are slow to work out, and every card asks: the last answer serves until the question or the day is another. */
export function sharedForTheDay<Given extends unknown[], Answer>(workOut: (...given: Given) => Answer) {
  let last: { question: unknown[]; answer: Answer } | undefined;
  return (...given: Given): Answer => {
    const question = [getPhilippineToday().valueOf(), ...given];
    if (!last || !shallowEqual(last.question, question)) last = { question, answer: workOut(...given) };
    return last.answer;
  };
}
