import type { BadDays } from '@test/badDay/BadDay';
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  Dudeze_FinishedSigningUp: () => ({ payload: { firstname: 'Liza', lastname: 'Reyes', responses: [] } }),
};

export const badDays: BadDays = {
  VavadaRazirAvazi: { alsoSays: /^Bad Form$/, noWayOn: 'Without its questions the form is closed and opened again.' },
};
