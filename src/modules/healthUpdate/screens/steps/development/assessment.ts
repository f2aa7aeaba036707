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

const createAssessment = (titleKey: keyof typeof TextValueTitles, description: string) => ({
  title: TextValueTitles[titleKey],
  description,
});

const minimalScreenTime = createAssessment(
  'GreatChoice',
  'Great choice! Minimal to no screen time is beneficial at this age.',
);
const muchHigherScreenTime = createAssessment(
  'MuchHigherThanRecommended',
  'This is much higher than recommended screen time.',
);
const discussionNeeded = createAssessment(
  'MuchHigherThanRecommended',
  "This level is significantly higher than recommendations. Let's discuss strategies during your visit.",
);

/** The first assessment applies from 0 hours of screen time per day, the second from 0.5 hours, and so on. */
const minHoursByAssessment = [0, 0.5, 1.5, 2.5, 3.5];

/** The assessments have the same order as `minHoursByAssessment`. */
const FieldScreenTimeAssessment = {
  under18Months: [
    createAssessment('Perfect', 'Perfect! No screen time is ideal at this age.'),
    createAssessment(
      'LimitScreens',
      'Consider limiting screens - at this age, AAP recommends only video chats with family.',
    ),
    createAssessment(
      'ExceedRecommendations',
      'This exceeds suggestions for babies. More hands-on play is recommended.',
    ),
    muchHigherScreenTime,
    muchHigherScreenTime,
  ],
  under24Months: [
    minimalScreenTime,
    createAssessment('Moderate', "This is moderate. Try to ensure it's educational content with your participation."),
    createAssessment(
      'ExceedRecommendations',
      "This exceeds recommendations for toddlers this age. Try to ensure it's educational content with your participation.",
    ),
    createAssessment(
      'ExceedRecommendations',
      'This is well above the recommended screen time for toddlers. Consider more interactive activities.',
    ),
    discussionNeeded,
  ],
  under5Years: [
    minimalScreenTime,
    createAssessment('Good', 'Good! This matches recommendation of no more than 1 hour daily for children 2-5.'),
    createAssessment(
      'SlightlyHigh',
      'This exceeds the recommended hour for preschoolers. Try balancing with more physical activities.',
    ),
    createAssessment(
      'ExceedRecommendations',
      'This is above recommendations for preschoolers. Consider setting consistent screen time limits.',
    ),
    discussionNeeded,
  ],
} as const;

type ScreenTimeAgeGroup = keyof typeof FieldScreenTimeAssessment;

export function ageGroupExtractor(ageInMonths: number): ScreenTimeAgeGroup {
  if (ageInMonths <= 18) return 'under18Months';
  return ageInMonths <= 24 ? 'under24Months' : 'under5Years';
}

export function assessmentTextExtractor(ageGroup: ScreenTimeAgeGroup, hours: number) {
  const assessments = FieldScreenTimeAssessment[ageGroup];
  const assessmentIndex = minHoursByAssessment.findLastIndex((minHours) => minHours <= hours);
  return assessments[assessmentIndex] ?? assessments[0];
}
