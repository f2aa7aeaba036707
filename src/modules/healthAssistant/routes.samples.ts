/*
 * Supplies example parameters for the feedback modal, whose route requires them.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  Modal__SpecializationBotFeedback: () => ({ sessionID: '1', isHelpful: true }),
};
