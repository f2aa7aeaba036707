import { settings } from '@/core/config';
import type { RecommendationSettingsFactory } from '@/modules/modals/recommendation/types';
import { Language } from '@/texts/Language';

import { navigateToServices } from '../leaveFeedback';
import { shouldPromptStoreReview as promptStoreReview } from '../storeReview';

const url = settings.publicSiteURL;
const message = `Need a doctor? Get access to doctors in the Philippines & book in-person or online consultations with Tessaline. #WeHealAsOne ${url}`;

/** After a good rating, asks the patient to recommend the app to others. */
export const VXRecommendation: RecommendationSettingsFactory<'VX/Recommendation'> = () => ({
  defaultData: { title: Language.get('txt668'), shareDataObj: { message, url } },
  backHandler: () => {
    void promptStoreReview();
    navigateToServices();
  },
});
