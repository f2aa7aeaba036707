import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { NotLoaded, NotLoadedLine } from '@/components/widgets/notes/NotLoaded';

import { useBabies } from '../babies/useBabies';
import type { HealthResponse } from '../healthUpdate/replies';
import { useHealthResponse } from '../healthUpdate/useHealthResponse';

type Props = {
  token?: string;
  pqeid?: string;
  /** Stands above once it is known whether there are questions: it may say that all is set. */
  heading?: ReactNode;
  children: (found: { responseid: string; healthFormData: HealthResponse }) => ReactNode;
};

/** Draws its content if the appointment has a questionnaire; without a `pqeid`, the baby's latest. */
export function HealthUpdateConditionalRender({ token, pqeid, heading, children }: Props) {
  const { hasBabies } = useBabies();
  const { response, isKnown, hasFailed, refresh } = useHealthResponse(hasBabies ? { token, pqeid } : {});
  const notLoaded = { what: "The doctor's questions", hasFailed, onRetry: refresh };
  if (heading && !isKnown) {
    return (
      <View style={styles.questions}>
        <NotLoaded {...notLoaded} />
      </View>
    );
  }
  if (hasFailed) return <NotLoadedLine {...notLoaded} />;
  return (
    <>
      {heading}
      {response && children({ responseid: response.responseid, healthFormData: response })}
    </>
  );
}

const styles = StyleSheet.create({
  /** As high as the heading and most questionnaires' panel, so that the buttons below stay where they are. */
  questions: { minHeight: 350 },
});
