import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'profile/healthUpdate': async ({ records: { own } }) => {
    await control.post(`/babybook/${own.token}/admitted`, { admitted: true });
    const answers = { reason: { answer_value: 'c1-regular_checkup', extra_data: { progress: 3 / 8 } } };
    const { responseid } = await control.post<{ responseid: string }>(`/babybook/${own.token}/questionnaire`, {
      answers,
    });
    return { responseid };
  },
};
