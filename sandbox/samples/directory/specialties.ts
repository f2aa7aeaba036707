export type Specialty = {
  name: string;
  /** How many of the sample doctors have it. */
  doctors: number;
  /** The letters of its fellows, and the short name of their society. */
  society: string;
  /** Its category and the category's picture. */
  group: [name: string, picture: string];
  subspecialties: string[];
  /** Ends the sentence "Sees patients for …". */
  treats: string;
};

const specialty = (
  name: string,
  doctors: number,
  society: string,
  group: Specialty['group'],
  subspecialties: string[],
  treats: string,
): Specialty => ({ name, doctors, society, group, subspecialties, treats });

const general: Specialty['group'] = ['General Care', 'stethoscope'];
const bones: Specialty['group'] = ['Bones and Joints', 'bone'];
const mind: Specialty['group'] = ['Mental Health', 'person-in-lotus-position-default'];
const kidneys: Specialty['group'] = ['Kidneys and Urine', 'droplet'];
const blood: Specialty['group'] = ['Cancer and Blood', 'reminder-ribbon'];
const defence: Specialty['group'] = ['Allergies and Infections', 'microbe'];

// biome-ignore format: a table
export const specialties: Specialty[] = [
  specialty('General Practice', 22, 'PAGP', general, ['Occupational Health', 'Travel Medicine'], 'coughs, fevers, check-ups and medical certificates'),
  specialty('Family Medicine', 20, 'PAFP', general, ['Preventive Care', 'Palliative Care'], 'the everyday ills of the whole family'),
  specialty('Internal Medicine', 26, 'PCP', general, ['Hypertension', 'Diabetes'], 'long-standing conditions of adults'),
  specialty('Pediatrics', 28, 'PPS', ['Children', 'baby-default'], ['Newborn Care', 'Child Development', 'Adolescent Medicine'], 'the growth, vaccines and illnesses of children'),
  specialty('Obstetrics and Gynecology', 22, 'POGS', ['Women’s Health', 'pregnant-woman-default'], ['High-Risk Pregnancy', 'Fertility', 'Ultrasound'], 'pregnancy, family planning and menopause'),
  specialty('Dermatology', 16, 'PDS', ['Skin and Hair', 'lotion-bottle'], ['Skin Surgery', 'Hair Disorders'], 'acne, eczema, rashes and hair loss'),
  specialty('Cardiology', 15, 'PCC', ['Heart', 'anatomical-heart'], ['Echocardiography', 'Heart Failure'], 'chest pain, palpitations and high blood pressure'),
  specialty('Pulmonology', 10, 'PCCP', ['Lungs', 'lungs'], ['Sleep Medicine', 'Critical Care'], 'asthma, lasting coughs and shortness of breath'),
  specialty('Endocrinology', 10, 'PCEDM', ['Diabetes and Hormones', 'drop-of-blood'], ['Thyroid Disorders', 'Weight Management'], 'diabetes, goiter and other hormone troubles'),
  specialty('Gastroenterology', 9, 'PSG', ['Stomach and Digestion', 'green-salad'], ['Endoscopy', 'Liver Disease'], 'reflux, ulcers and troubles of the liver'),
  specialty('Ophthalmology', 11, 'PAO', ['Eyes', 'eye'], ['Cataract Surgery', 'Glaucoma'], 'blurred sight, cataracts and sore eyes'),
  specialty('Otolaryngology', 11, 'PSOHNS', ['Ears, Nose and Throat', 'ear-default'], ['Sinus Surgery', 'Hearing Disorders'], 'blocked noses, sore throats and hearing loss'),
  specialty('Orthopedics', 10, 'POA', bones, ['Sports Injuries', 'Spine Surgery'], 'fractures, back pain and worn joints'),
  specialty('Rheumatology', 6, 'PRA', bones, ['Lupus', 'Osteoporosis'], 'gout, arthritis and lupus'),
  specialty('Rehabilitation Medicine', 6, 'PARM', bones, ['Stroke Recovery', 'Pain Management'], 'recovery after an injury or a stroke'),
  specialty('Neurology', 9, 'PNA', ['Brain and Nerves', 'brain'], ['Epilepsy', 'Stroke'], 'headaches, seizures and numbness'),
  specialty('Psychiatry', 11, 'PPA', mind, ['Child Psychiatry', 'Addiction'], 'anxiety, low moods and sleepless nights'),
  specialty('Nephrology', 7, 'PSN', kidneys, ['Dialysis', 'Transplant Care'], 'kidney disease at every stage'),
  specialty('Urology', 7, 'PUA', kidneys, ['Kidney Stones', 'Prostate Care'], 'stones, the prostate and urinary infections'),
  specialty('Oncology', 6, 'PSMO', blood, ['Breast Cancer', 'Lung Cancer'], 'cancer, from the first scan to the last check'),
  specialty('Hematology', 4, 'PCHTM', blood, ['Bleeding Disorders'], 'anemia and other disorders of the blood'),
  specialty('Allergology', 5, 'PSAAI', defence, ['Food Allergy', 'Immunology'], 'allergies of the skin, the nose and the gut'),
  specialty('Infectious Diseases', 6, 'PSMID', defence, ['Tropical Medicine', 'Sexual Health'], 'infections that are hard to shake off'),
  specialty('General Surgery', 9, 'PCS', ['Surgery', 'adhesive-bandage'], ['Laparoscopy', 'Breast Surgery'], 'hernias, lumps and gallstones'),
  specialty('Geriatrics', 7, 'PCGM', ['Older Adults', 'old-woman-default'], ['Memory Care'], 'the health and the medicines of older adults'),
];

type Subject = { name: string; picture: string; specializations: string[] };

const subject = (name: string, picture: string, ...specializations: string[]): Subject => ({
  name,
  picture,
  specializations,
});

export const categories: Subject[] = [...new Map(specialties.map(({ group }) => group))].map(([name, picture]) =>
  subject(name, picture, ...specialties.filter(({ group }) => group[0] === name).map((one) => one.name)),
);

export const conditions = [
  subject('Acne', 'lotion-bottle', 'Dermatology'),
  subject('Allergies', 'sneezing-face', 'Allergology', 'Otolaryngology'),
  subject('Anxiety', 'worried-face', 'Psychiatry'),
  subject('Arthritis', 'bone', 'Rheumatology', 'Orthopedics'),
  subject('Asthma', 'lungs', 'Pulmonology', 'Allergology'),
  subject('Back Pain', 'crutch', 'Orthopedics', 'Rehabilitation Medicine'),
  subject('Dengue', 'mosquito', 'Infectious Diseases', 'Internal Medicine'),
  subject('Diabetes', 'drop-of-blood', 'Endocrinology', 'Internal Medicine'),
  subject('Fever and Flu', 'face-with-thermometer', 'General Practice', 'Family Medicine'),
  subject('High Blood Pressure', 'beating-heart', 'Cardiology', 'Internal Medicine'),
  subject('Migraine', 'face-with-head-bandage', 'Neurology'),
  subject('Urinary Infection', 'droplet', 'Urology', 'Nephrology'),
];

const primaryCare = ['General Practice', 'Family Medicine', 'Internal Medicine'];

/** A doctor offers those of his or her specialty; the first three have tiles on the Services tab. */
export const services = [
  subject('Children’s Vaccinations', 'syringe', 'Pediatrics', 'Family Medicine'),
  subject('COVID-19 Consultations', 'face-with-medical-mask', ...primaryCare, 'Pulmonology', 'Infectious Diseases'),
  subject('Medical Certificates', 'clipboard', ...primaryCare),
  subject('Annual Check-up', 'stethoscope', ...primaryCare, 'Geriatrics'),
  subject('Prenatal Care', 'pregnant-woman-default', 'Obstetrics and Gynecology'),
  subject('Eye Examination', 'glasses', 'Ophthalmology'),
  subject('Counselling', 'speech-balloon', 'Psychiatry'),
  subject('Minor Surgery', 'adhesive-bandage', 'General Surgery', 'Dermatology'),
].map((service, place) => ({ ...service, id: 101 + place, onVXServices: place < 3 }));

/** By the id of a health campaign, whose doctors take part in it. */
export const healthCampaigns: Record<string, string[]> = {
  '25RW': ['Obstetrics and Gynecology', 'Endocrinology'],
  '25HTP': ['Cardiology', 'Internal Medicine'],
  '25MPREG': ['Obstetrics and Gynecology'],
  '25EMW': ['Psychiatry'],
  '25STI': ['Infectious Diseases', 'Urology'],
  '25AUT': ['Pediatrics', 'Psychiatry'],
};

/** By specialty, the campaign under which its doctors can be consulted at once. */
export const onDemandCampaigns: Record<string, string> = {
  'General Practice': 'ondemandvideoconsult-general',
  'Family Medicine': 'ondemandvideoconsult-general',
  'Internal Medicine': 'ondemandvideoconsult-internal',
  Pediatrics: 'ondemandvideoconsult-pediatrics',
  Dermatology: 'ondemandvideoconsult-dermatology',
  Psychiatry: 'ondemandvideoconsult-psychiatry',
};
