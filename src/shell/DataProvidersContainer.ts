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
 * The data providers, outermost first. `TokenData` must be above `AppointmentData` and `MessagesData`, because both
 * read the data of `TokenData`.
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

/** Provides the account's data to all screens, and refreshes this data. */
export const DataProvidersContainer = ({ children }: { children: ReactNode }) => nestProviders(dataProviders, children);
