import type { TokenObject } from '@/core/tokenObject';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';

import { type FileGroup, getFileKind } from '../kinds';
import type { EducMaterial, LabResult } from '../schemas';
import type { FilesState } from '../slice';
import { educCard, type FileCardRecord, labResultCard, receivedCard, type TokenData } from './fileCards';

/** Newest first. */
export type GroupedReceivedFiles = Record<'files' | FileGroup | 'educ', FileCardRecord[]>;

type Filter = (file: FileCardRecord) => boolean | null | undefined;

/** Each leaves a file out of its group by a false answer; none at all (null) keeps it. */
export type ReceivedFilesFilters = {
  files?: Filter;
  labrequests?: Filter;
  labresults?: Filter;
  prescriptions?: Filter;
  /** Whether a file with these coupons can't be chosen. */
  allowDisableButton?: (coupons: ProgrammeCoupon[]) => boolean;
};

/** All that doctors, laboratories and clinics have sent, in the groups that the screens show. */
export const createGroupedReceivedFiles =
  (
    tokens: TokenObject[],
    sessionFiles: FilesState['session'],
    known: TokenData,
    labResults: LabResult[] = [],
    materials: EducMaterial[] = [],
  ) =>
  (filters: ReceivedFilesFilters = {}): GroupedReceivedFiles => {
    const received = tokens
      .filter(({ token }) => token in known.data)
      .flatMap(({ token }) => (sessionFiles[token]?.all ?? []).map((file) => receivedCard(token, file, known)));
    const { allowDisableButton } = filters;
    const files = [
      ...(allowDisableButton ? received.map((file) => withDisabled(file, allowDisableButton)) : received),
      ...labResults.map((result) => labResultCard(result, known)),
      ...materials.filter(({ token }) => token in known.data).map((material) => educCard(material, known)),
    ].sort(sortFunc);

    const inGroup = (group: Group, filter?: Filter) => (file: FileCardRecord) =>
      groupOf(file) === group && keeps(filter, file);
    const isRequest = inGroup('labTests', filters.labrequests);
    const isResult = inGroup('result', filters.labresults);
    return {
      files: files.filter((file) => groupOf(file) === 'educ' || keeps(filters.files, file)),
      labTests: files.filter((file) => isRequest(file) || isResult(file)),
      prescriptions: files.filter(inGroup('prescriptions', filters.prescriptions)),
      educ: files.filter(inGroup('educ')),
    };
  };

type Group = FileGroup | 'result' | 'educ';

function groupOf({ cloudFileType, pagetype }: FileCardRecord): Group {
  if (cloudFileType === 'educ') return 'educ';
  if (cloudFileType === 'labresults') return 'result';
  return getFileKind(pagetype).group;
}

const keeps = (filter: Filter | undefined, file: FileCardRecord) => filter?.(file) ?? true;

function withDisabled(file: FileCardRecord, isDisabled: (coupons: ProgrammeCoupon[]) => boolean): FileCardRecord {
  const disabled = isDisabled(file.coupons ?? []);
  return { ...file, viewDisabled: disabled, disablePrimaryButton: disabled };
}

const timeOf = ({ datereceived, received }: FileCardRecord) => datereceived || received || '';

/** Puts the newest first; what has no time comes last. */
export function sortFunc(a: FileCardRecord, b: FileCardRecord): number {
  if (timeOf(a) === timeOf(b)) return 0;
  return timeOf(a) < timeOf(b) ? 1 : -1;
}
