/*
 * Checks that the cut-off headings of both components carry the time zone note.
 */
import { openComponent } from '@test/openRoute';
import { screen } from '@testing-library/react';

import { withTimezoneNote } from '@/core/dates/philippineTime';

import { Pharmacy35Hours } from './Pharmacy35Hours';
import { PharmacyDetails } from './PharmacyDetails';

it.each([
  ['Same Day Delivery Cut-off', () => <Pharmacy35Hours />],
  ['Same-Day Delivery Cut-off', () => <PharmacyDetails partnercode="devudor" />],
])('adds a note about the time zone to "%s" abroad', async (heading, HoursSection) => {
  openComponent(HoursSection);
  // `normalizer: String` turns off the default trimming and collapsing of whitespace, so the text
  // must match exactly, including its spaces.
  await screen.findByText(withTimezoneNote(heading), { normalizer: String });
});
