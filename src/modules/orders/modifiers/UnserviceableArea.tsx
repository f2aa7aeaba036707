/*
 * Builds the alert for an area that a service doesn't reach yet. The service type picks the title,
 * text, icon and event name from `services`. Without a matching service, the alert has a general
 * text and logs nothing.
 */
import Home from '@tabler/icons/outline/home-heart.svg';
import Pin from '@tabler/icons/outline/map-pin.svg';
import TestPipe from '@tabler/icons/outline/test-pipe.svg';
import Truck from '@tabler/icons/outline/truck-delivery.svg';

import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';
import { logEvent } from '@/core/logging/logging';
import type { AlertSettingsFactory } from '@/modules/modals/simpleAlert/types';

const services = {
  homeservice: {
    title: 'Home Service lab tests will be available in your area soon!',
    textBeforeArea: 'Home Service lab tests within',
    icon: <LineIllustration drawing={Home} badge={TestPipe} size={180} />,
    eventName: 'HOME_SERVICE_UNSERVICEABLE',
  },
  pharmacy: {
    title: 'Tessaline Pharmacy will deliver in your area soon!',
    textBeforeArea: 'Medicine delivery within',
    icon: <LineIllustration drawing={Truck} badge={Pin} size={180} />,
    eventName: 'PHARMACY_ORDER_UNSERVICEABLE',
  },
};

/**
 * Completes a sentence, so it needs a subject before it: the name of the area or, in the general
 * text, "The area you selected".
 */
const notAvailableText = 'is not yet available but we’re working on it. Stay tuned!';

export const UnserviceableArea: AlertSettingsFactory<'UnserviceableArea'> = ({ params }) => {
  const { type: serviceType, subtitle: area, item: eventDetails } = params;
  const service = serviceType && services[serviceType];
  if (!service) {
    return { defaultData: { title: 'Unserviceable area', subtitle: `The area you selected ${notAvailableText}` } };
  }

  const { title, textBeforeArea, icon, eventName } = service;
  // For `pharmacy` and the area Cebu, this starts with "Medicine delivery within Cebu is not yet
  // available".
  const explanation = (
    <>
      {textBeforeArea} <Text xClass={['Paragraph1', 'bold']}>{area}</Text> {notAvailableText}
    </>
  );
  // Runs as `didMount`, so building the settings logs nothing by itself. Without event details, no
  // event is logged.
  const logUnserviceableArea = () => {
    if (eventDetails) logEvent(eventName)({ ...eventDetails });
  };
  return { defaultData: { title, subtitle: explanation, icon }, didMount: logUnserviceableArea };
};
