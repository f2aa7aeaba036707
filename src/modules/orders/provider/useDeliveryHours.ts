import { useMemo, useState } from 'react';

import { getCurrentTime } from '@/core/clock';
import { useInterval } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';

import type { PartnerRecord } from '../partners/schemas';
import { fetchPartners } from '../partners/service';
import { getFinalPharmacyObject, isWithinSDDCutoff } from '../pharmacyRules';
import type { DeliveryHoursValue } from './DeliveryHours';

const updateIntervalMs = 60_000;

const capitalRegion = { region: 'National Capital Region (NCR)' };

export function useDeliveryHours(): DeliveryHoursValue {
  const partners = useAppSelector((state) => state.Partner.partners);
  // Many screens depend on this query, because they read the partners from the store without fetching them.
  useQuery(fetchPartners, []);

  const pharmacy = useMemo(
    () => (partners.length ? getFinalPharmacyObject(partners, capitalRegion) : undefined),
    [partners],
  );
  const [currentTime, setCurrentTime] = useState(getCurrentTime);
  useInterval(updateIntervalMs, () => setCurrentTime(getCurrentTime()));
  const isSameDay = isWithinSDDCutoff(getSameDayHours(pharmacy), currentTime);

  const providerFunctions = useMemo(() => {
    const func__CreateData = (callback?: () => void) => {
      setCurrentTime(getCurrentTime());
      callback?.();
    };
    return {
      func__CreateData,
      func__Refresh: () => func__CreateData(),
      func__DestroyInterval: EMPTY_VALUES.emptyFunction,
      func__StopAll: EMPTY_VALUES.emptyFunction,
    };
  }, []);

  return useMemo(
    () => ({
      ready: pharmacy !== undefined,
      data: { pharmacyObject: pharmacy, partnercode: pharmacy?.partnercode ?? '', isSameDay },
      ...providerFunctions,
    }),
    [pharmacy, isSameDay, providerFunctions],
  );
}

function getSameDayHours(pharmacy: PartnerRecord | undefined) {
  const sameDayDelivery = pharmacy?.service_hours?.find(
    ({ promo_type, service_type }) => promo_type === 'sameday' && service_type === 'delivery',
  );
  return sameDayDelivery?.hours;
}
