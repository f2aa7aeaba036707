const TextValueTitles = {
  Perfect: 'Perfect!',
  GreatChoice: 'Great choice!',
  Good: 'Good!',
  Moderate: 'Moderate',
  LimitScreens: 'Limit Screens',
  SlightlyHigh: 'Slightly High',
  ExceedRecommendations: 'Exceed Recommendations',
  MuchHigherThanRecommended: 'Much higher than recommended',
};

const says = (title: keyof typeof TextValueTitles, description: string) => ({
  title: TextValueTitles[title],
  description,
});

const minimal = says('GreatChoice', 'Great choice! Minimal to no screen time is beneficial at this age.');
const muchHigher = says('MuchHigherThanRecommended', 'This is much higher than recommended screen time.');
const toDiscuss = says(
  'MuchHigherThanRecommended',
  "This level is significantly higher than recommendations. Let's discuss strategies during your visit.",
);

/** The hours at which each band begins. */
const screenTimeBins = [0, 0.5, 1.5, 2.5, 3.5];

const FieldScreenTimeAssessment = {
  under18Months: [
    says('Perfect', 'Perfect! No screen time is ideal at this age.'),
    says('LimitScreens', 'Consider limiting screens - at this age, AAP recommends only video chats with family.'),
    says('ExceedRecommendations', 'This exceeds suggestions for babies. More hands-on play is recommended.'),
    muchHigher,
    muchHigher,
  ],
  under24Months: [
    minimal,
    says('Moderate', "This is moderate. Try to ensure it's educational content with your participation."),
    says(
      'ExceedRecommendations',
      "This exceeds recommendations for toddlers this age. Try to ensure it's educational content with your participation.",
    ),
    says(
      'ExceedRecommendations',
      'This is well above the recommended screen time for toddlers. Consider more interactive activities.',
    ),
    toDiscuss,
  ],
  under5Years: [
    minimal,
    says('Good', 'Good! This matches recommendation of no more than 1 hour daily for children 2-5.'),
    says(
      'SlightlyHigh',
      'This exceeds the recommended hour for preschoolers. Try balancing with more physical activities.',
    ),
    says(
      'ExceedRecommendations',
      'This is above recommendations for preschoolers. Consider setting consistent screen time limits.',
    ),
    toDiscuss,
  ],
} as const;

type Group = keyof typeof FieldScreenTimeAssessment;

export const ageGroupExtractor = (months: number): Group =>
  months <= 18 ? 'under18Months' : months <= 24 ? 'under24Months' : 'under5Years';

export function assessmentTextExtractor(group: Group, hours: number) {
  const bands = FieldScreenTimeAssessment[group];
  return bands[screenTimeBins.filter((bound) => bound <= hours).length - 1] ?? bands[0];
}
