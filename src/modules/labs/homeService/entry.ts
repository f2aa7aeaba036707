import { getOwnEntry } from '@/core/values';
import { LabServiceTypes } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

import { labServicesTitle } from '../constants';
import {
  type ByServiceType,
  type ServiceType,
  SpecialEntryPointRules,
  SpecialEntryPoints,
  type TestRule,
} from './definition';

/** What the way in makes of the form. */
export type Entry = {
  title: string;
  showSteps: boolean;
  /** The patient chooses between a visit at home and a walk-in. */
  asksForType?: boolean;
  servicetype: { value?: ServiceType; disabledTypes?: ByServiceType<boolean>; disabledReason?: ByServiceType<string> };
  /** Only some scans can be taken at home. */
  isScan?: boolean;
  tests?: TestRule;
};

export function entryOf(entryPoints: readonly string[] = []): Entry {
  return entryPoints.reduce(shapedBy, { title: 'Home Service Lab Tests', showSteps: true, servicetype: {} });
}

function shapedBy(entry: Entry, point: string): Entry {
  const disabledTypes = SpecialEntryPointRules.hp[point];
  switch (point) {
    case SpecialEntryPoints.hp_imaging:
    case SpecialEntryPoints.hp_generic: {
      const onlyBranch = disabledTypes?.HomeService && !disabledTypes.Walkin;
      return {
        ...entry,
        title: labServicesTitle,
        asksForType: true,
        showSteps: entry.showSteps && !onlyBranch,
        servicetype: { ...entry.servicetype, disabledTypes, ...(onlyBranch && { value: LabServiceTypes.branch }) },
      };
    }
    case SpecialEntryPoints.hp_service_ctscan: {
      const disabledReason = { HomeService: 'CT-Scans are only available for Branch Walk-In' };
      return { ...entry, servicetype: { ...entry.servicetype, disabledReason } };
    }
    case SpecialEntryPoints.hp_service_xray:
    case SpecialEntryPoints.hp_service_ultrasound:
      return {
        ...entry,
        title: Language.get(point === SpecialEntryPoints.hp_service_xray ? 'txt1064' : 'txt1066'),
        isScan: true,
        servicetype: { ...entry.servicetype, disabledTypes, value: undefined },
      };
    default:
      return { ...entry, tests: getOwnEntry(SpecialEntryPointRules.fieldTest, point) ?? entry.tests };
  }
}
