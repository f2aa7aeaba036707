import type { ReactNode } from 'react';

import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { FilesData } from '@/modules/files/provider/FilesData';
import { DeliveryHours } from '@/modules/orders/provider/DeliveryHours';
import { ServicesData } from '@/modules/orders/provider/ServicesData';

import { TokenData } from './TokenData';

/** From the outside in. The appointments and the inbox read the token data, so that stands above them. */
const providers = [TokenData, FilesData, AppointmentData, ServicesData, DeliveryHours];

/** Keeps the account's data fresh, for every screen. */
export function DataProvidersContainer({ children }: { children: ReactNode }) {
  let tree = children;
  for (const { provider: Provider } of [...providers].reverse()) tree = <Provider>{tree}</Provider>;
  return tree;
}
