import { getValueByKey } from '@/core/values';
import { LabServiceTypes } from '@/modules/orders/constants';
import { Language } from '@/texts/Language';

import { labServicesTitle } from '../constants';
import {
  type ByServiceType,
  type ServiceType,
  SpecialEntryPointRules,
  SpecialEntryPoints,
  type TestRule,
} from './constants';

/** Settings that depend on where in the app the patient has opened the form. */
export type EntryPointSettings = {
  title: string;
  showSteps: boolean;
  /** Shows a page on which the patient selects a home visit or a walk-in. */
  hasServiceTypePage?: boolean;
  servicetype: { value?: ServiceType; disabledTypes?: ByServiceType<boolean>; disabledReason?: ByServiceType<string> };
  /** Whether the booking is for an X-ray or an ultrasound. */
  isScan?: boolean;
  testRule?: TestRule;
};

const defaultSettings: EntryPointSettings = { title: 'Home Service Lab Tests', showSteps: true, servicetype: {} };

export const getEntryPointSettings = (entryPoints: readonly string[] = []): EntryPointSettings =>
  entryPoints.reduce(applyEntryPoint, defaultSettings);

function applyEntryPoint(settings: EntryPointSettings, entryPoint: string): EntryPointSettings {
  const disabledTypes = SpecialEntryPointRules.hp[entryPoint];
  switch (entryPoint) {
    case SpecialEntryPoints.hp_imaging:
    case SpecialEntryPoints.hp_generic: {
      const isBranchOnly = disabledTypes?.HomeService && !disabledTypes.Walkin;
      return {
        ...settings,
        title: labServicesTitle,
        hasServiceTypePage: true,
        showSteps: settings.showSteps && !isBranchOnly,
        servicetype: {
          ...settings.servicetype,
          disabledTypes,
          ...(isBranchOnly && { value: LabServiceTypes.branch }),
        },
      };
    }
    case SpecialEntryPoints.hp_service_ctscan: {
      const disabledReason = { HomeService: 'CT-Scans are only available for Branch Walk-In' };
      return { ...settings, servicetype: { ...settings.servicetype, disabledReason } };
    }
    case SpecialEntryPoints.hp_service_xray:
    case SpecialEntryPoints.hp_service_ultrasound: {
      // Unlike other imaging tests, these scans are also possible at home. So the patient can select the service type.
      const isXRay = entryPoint === SpecialEntryPoints.hp_service_xray;
      return {
        ...settings,
        title: Language.get(isXRay ? 'txt1064' : 'txt1066'),
        isScan: true,
        servicetype: { ...settings.servicetype, disabledTypes, value: undefined },
      };
    }
    default: {
      const testRule = getValueByKey(SpecialEntryPointRules.fieldTest, entryPoint);
      return { ...settings, testRule: testRule ?? settings.testRule };
    }
  }
}
