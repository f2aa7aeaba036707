import type { ReactNode } from 'react';

import { nestProviders } from '@/core/nestProviders';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { DirectoryData } from '@/modules/directory/provider/DirectoryData';
import { FilesData } from '@/modules/files/provider/FilesData';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { DeliveryHours } from '@/modules/orders/provider/DeliveryHours';
import { ServicesData } from '@/modules/orders/provider/ServicesData';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/**
 * The data providers, outermost first. `AppointmentData` and `MessagesData` read the data of `TokenData`, so
 * `TokenData` comes first.
 */
const dataProviders = [
  TokenData,
  FilesData,
  AppointmentData,
  ServicesData,
  MessagesData,
  DeliveryHours,
  DirectoryData,
].map(({ provider }) => provider);

export const DataProvidersContainer = ({ children }: { children: ReactNode }) => nestProviders(dataProviders, children);
