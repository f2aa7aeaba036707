import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { QuestionPanel } from '../../components/QuestionPanel';

/** As in "Mar 1, 2026" and "weight of 7 kg". */
type Params = { day: string; measures: string[] };

const ReplaceGrowthDataEntry = ({ modal: { params } }: ModalContentProps<Params>) => (
  <QuestionPanel
    title="Replace entry?"
    text={`${params.day} already has a ${params.measures.join(' and a ')}.`}
    cancel="Keep editing"
    confirm="Replace"
  />
);

export const replaceEntryModal: ModalSettings<Params> = {
  name: 'Modal__ReplaceGrowthDataEntry',
  component: ReplaceGrowthDataEntry,
};
