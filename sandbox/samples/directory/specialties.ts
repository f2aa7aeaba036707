export type Specialty = {
  name: string;
  /** The number of generated doctors with this specialty. */
  doctorCount: number;
  /** The abbreviation of the specialists' society. It is part of the titles of doctors, as in "MD, FPPS". */
  societyAcronym: string;
  /** The category in the doctor directory. `picture` is the name of an emoji drawing. */
  category: [name: string, picture: string];
  subspecialties: string[];
  /** The rest of the sentence "Dr. Navarro sees patients for …". */
  treatedConditions: string;
};

const createSpecialty = (
  name: string,
  doctorCount: number,
  societyAcronym: string,
  category: Specialty['category'],
  subspecialties: string[],
  treatedConditions: string,
): Specialty => ({ name, doctorCount, societyAcronym, category, subspecialties, treatedConditions });

const generalCare: Specialty['category'] = ['General Care', 'stethoscope'];
const bonesAndJoints: Specialty['category'] = ['Bones and Joints', 'bone'];
const mentalHealth: Specialty['category'] = ['Mental Health', 'person-in-lotus-position-default'];
const kidneysAndUrine: Specialty['category'] = ['Kidneys and Urine', 'droplet'];
const cancerAndBlood: Specialty['category'] = ['Cancer and Blood', 'reminder-ribbon'];
const allergiesAndInfections: Specialty['category'] = ['Allergies and Infections', 'microbe'];

// biome-ignore format: a table
export const specialties: Specialty[] = [
  createSpecialty('General Practice', 22, 'PAGP', generalCare, ['Occupational Health', 'Travel Medicine'], 'coughs, fevers, check-ups and medical certificates'),
  createSpecialty('Family Medicine', 20, 'PAFP', generalCare, ['Preventive Care', 'Palliative Care'], 'the everyday ills of the whole family'),
  createSpecialty('Internal Medicine', 26, 'PCP', generalCare, ['Hypertension', 'Diabetes'], 'long-standing conditions of adults'),
  createSpecialty('Pediatrics', 28, 'PPS', ['Children', 'baby-default'], ['Newborn Care', 'Child Development', 'Adolescent Medicine'], 'the growth, vaccines and illnesses of children'),
  createSpecialty('Obstetrics and Gynecology', 22, 'POGS', ['Women’s Health', 'pregnant-woman-default'], ['High-Risk Pregnancy', 'Fertility', 'Ultrasound'], 'pregnancy, family planning and menopause'),
  createSpecialty('Dermatology', 16, 'PDS', ['Skin and Hair', 'lotion-bottle'], ['Skin Surgery', 'Hair Disorders'], 'acne, eczema, rashes and hair loss'),
  createSpecialty('Cardiology', 15, 'PCC', ['Heart', 'anatomical-heart'], ['Echocardiography', 'Heart Failure'], 'chest pain, palpitations and high blood pressure'),
  createSpecialty('Pulmonology', 10, 'PCCP', ['Lungs', 'lungs'], ['Sleep Medicine', 'Critical Care'], 'asthma, lasting coughs and shortness of breath'),
  createSpecialty('Endocrinology', 10, 'PCEDM', ['Diabetes and Hormones', 'drop-of-blood'], ['Thyroid Disorders', 'Weight Management'], 'diabetes, goiter and other hormone troubles'),
  createSpecialty('Gastroenterology', 9, 'PSG', ['Stomach and Digestion', 'green-salad'], ['Endoscopy', 'Liver Disease'], 'reflux, ulcers and troubles of the liver'),
  createSpecialty('Ophthalmology', 11, 'PAO', ['Eyes', 'eye'], ['Cataract Surgery', 'Glaucoma'], 'blurred sight, cataracts and sore eyes'),
  createSpecialty('Otolaryngology', 11, 'PSOHNS', ['Ears, Nose and Throat', 'ear-default'], ['Sinus Surgery', 'Hearing Disorders'], 'blocked noses, sore throats and hearing loss'),
  createSpecialty('Orthopedics', 10, 'POA', bonesAndJoints, ['Sports Injuries', 'Spine Surgery'], 'fractures, back pain and worn joints'),
  createSpecialty('Rheumatology', 6, 'PRA', bonesAndJoints, ['Lupus', 'Osteoporosis'], 'gout, arthritis and lupus'),
  createSpecialty('Rehabilitation Medicine', 6, 'PARM', bonesAndJoints, ['Stroke Recovery', 'Pain Management'], 'recovery after an injury or a stroke'),
  createSpecialty('Neurology', 9, 'PNA', ['Brain and Nerves', 'brain'], ['Epilepsy', 'Stroke'], 'headaches, seizures and numbness'),
  createSpecialty('Psychiatry', 11, 'PPA', mentalHealth, ['Child Psychiatry', 'Addiction'], 'anxiety, low moods and sleepless nights'),
  createSpecialty('Nephrology', 7, 'PSN', kidneysAndUrine, ['Dialysis', 'Transplant Care'], 'kidney disease at every stage'),
  createSpecialty('Urology', 7, 'PUA', kidneysAndUrine, ['Kidney Stones', 'Prostate Care'], 'stones, the prostate and urinary infections'),
  createSpecialty('Oncology', 6, 'PSMO', cancerAndBlood, ['Breast Cancer', 'Lung Cancer'], 'cancer, from the first scan to the last check'),
  createSpecialty('Hematology', 4, 'PCHTM', cancerAndBlood, ['Bleeding Disorders'], 'anemia and other disorders of the blood'),
  createSpecialty('Allergology', 5, 'PSAAI', allergiesAndInfections, ['Food Allergy', 'Immunology'], 'allergies of the skin, the nose and the gut'),
  createSpecialty('Infectious Diseases', 6, 'PSMID', allergiesAndInfections, ['Tropical Medicine', 'Sexual Health'], 'infections that are hard to shake off'),
  createSpecialty('General Surgery', 9, 'PCS', ['Surgery', 'adhesive-bandage'], ['Laparoscopy', 'Breast Surgery'], 'hernias, lumps and gallstones'),
  createSpecialty('Geriatrics', 7, 'PCGM', ['Older Adults', 'old-woman-default'], ['Memory Care'], 'the health and the medicines of older adults'),
];

/** A topic by which patients find doctors: a category, a condition or a service. */
type DirectoryTopic = { name: string; picture: string; specializations: string[] };

const createTopic = (name: string, picture: string, ...specializations: string[]): DirectoryTopic => ({
  name,
  picture,
  specializations,
});

const categoryPictures = new Map(specialties.map(({ category }) => category));

export const categories: DirectoryTopic[] = [...categoryPictures].map(([categoryName, picture]) => {
  const categorySpecialties = specialties.filter(({ category }) => category[0] === categoryName);
  return createTopic(categoryName, picture, ...categorySpecialties.map(({ name }) => name));
});

export const conditions = [
  createTopic('Acne', 'lotion-bottle', 'Dermatology'),
  createTopic('Allergies', 'sneezing-face', 'Allergology', 'Otolaryngology'),
  createTopic('Anxiety', 'worried-face', 'Psychiatry'),
  createTopic('Arthritis', 'bone', 'Rheumatology', 'Orthopedics'),
  createTopic('Asthma', 'lungs', 'Pulmonology', 'Allergology'),
  createTopic('Back Pain', 'crutch', 'Orthopedics', 'Rehabilitation Medicine'),
  createTopic('Dengue', 'mosquito', 'Infectious Diseases', 'Internal Medicine'),
  createTopic('Diabetes', 'drop-of-blood', 'Endocrinology', 'Internal Medicine'),
  createTopic('Fever and Flu', 'face-with-thermometer', 'General Practice', 'Family Medicine'),
  createTopic('High Blood Pressure', 'beating-heart', 'Cardiology', 'Internal Medicine'),
  createTopic('Migraine', 'face-with-head-bandage', 'Neurology'),
  createTopic('Urinary Infection', 'droplet', 'Urology', 'Nephrology'),
];

const primaryCare = ['General Practice', 'Family Medicine', 'Internal Medicine'];

const tileCount = 3;

/**
 * Services with the specialties of the doctors who offer them. The first `tileCount` services have tiles on the
 * Services tab.
 */
export const services = [
  createTopic('Children’s Vaccinations', 'syringe', 'Pediatrics', 'Family Medicine'),
  createTopic('COVID-19 Consultations', 'face-with-medical-mask', ...primaryCare, 'Pulmonology', 'Infectious Diseases'),
  createTopic('Medical Certificates', 'clipboard', ...primaryCare),
  createTopic('Annual Check-up', 'stethoscope', ...primaryCare, 'Geriatrics'),
  createTopic('Prenatal Care', 'pregnant-woman-default', 'Obstetrics and Gynecology'),
  createTopic('Eye Examination', 'glasses', 'Ophthalmology'),
  createTopic('Counselling', 'speech-balloon', 'Psychiatry'),
  createTopic('Minor Surgery', 'adhesive-bandage', 'General Surgery', 'Dermatology'),
].map((service, index) => ({ ...service, id: 101 + index, onVXServices: index < tileCount }));

/** The specialties whose doctors take part in a health campaign, by the campaign's id. */
export const healthCampaigns: Record<string, string[]> = {
  '25RW': ['Obstetrics and Gynecology', 'Endocrinology'],
  '25HTP': ['Cardiology', 'Internal Medicine'],
  '25MPREG': ['Obstetrics and Gynecology'],
  '25EMW': ['Psychiatry'],
  '25STI': ['Infectious Diseases', 'Urology'],
  '25AUT': ['Pediatrics', 'Psychiatry'],
};

/**
 * Doctors with these specialties can offer on-demand consultations. The back end divides these doctors into groups,
 * which it calls campaigns. The values are the ids of the groups.
 */
export const onDemandCampaigns: Record<string, string> = {
  'General Practice': 'ondemandvideoconsult-general',
  'Family Medicine': 'ondemandvideoconsult-general',
  'Internal Medicine': 'ondemandvideoconsult-internal',
  Pediatrics: 'ondemandvideoconsult-pediatrics',
  Dermatology: 'ondemandvideoconsult-dermatology',
  Psychiatry: 'ondemandvideoconsult-psychiatry',
};
