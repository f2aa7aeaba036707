import { Defecation } from './Defecation';
import { Development } from './development/Development';
import { DevelopmentConcerns } from './development/DevelopmentConcerns';
import { School } from './development/School';
import { EatingHabits } from './eating/EatingHabits';
import { Allergies, Medication } from './lists';
import { OtherConcerns } from './OtherConcerns';
import { ReasonConcerns } from './Reason';
import { Symptoms, SymptomsTimeline } from './Symptoms';

/** All steps of the questionnaire except for `reason`, which `HealthUpdate` renders with other props. */
export const stepComponents = {
  eatingHabits: EatingHabits,
  defecation: Defecation,
  development: Development,
  developmentConcerns: DevelopmentConcerns,
  school: School,
  allergies: Allergies,
  medication: Medication,
  otherConcerns: OtherConcerns,
  symptoms: Symptoms,
  symptomsTimeline: SymptomsTimeline,
  reasonConcerns: ReasonConcerns,
};
