import type { ReactNode } from 'react';

import { nestProviders } from '@/core/nestProviders';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { FilesData } from '@/modules/files/provider/FilesData';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { DeliveryHours } from '@/modules/orders/provider/DeliveryHours';
import { ServicesData } from '@/modules/orders/provider/ServicesData';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** From the outside in. The appointments and the inbox read the token data, so that stands above them. */
const providers = [TokenData, FilesData, AppointmentData, ServicesData, MessagesData, DeliveryHours, DirectoryData].map(
  ({ provider }) => provider,
);

/** Keeps the account's data fresh, for every screen. */
export const DataProvidersContainer = ({ children }: { children: ReactNode }) => nestProviders(providers, children);
