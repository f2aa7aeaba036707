import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';

/** Charts and vaccines show the selected baby, so a visit selects its own before it leads there. */
export function useSelectBabyOf(token: string) {
  const baby = useBabies().babiesObj[token];
  return () => baby && selectBaby(baby.id);
}
