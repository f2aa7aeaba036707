type PriceRow = [name: string, pesos: number, description?: string];

const describeFasting = (hours: string) => `Fast for ${hours} hours before the test`;

// biome-ignore format: a price list reads best as a block
const standardTests: PriceRow[] = [
  ['Complete Blood Count (CBC)', 280, 'Red and white cells, and platelets'], ['Urinalysis', 130, 'First morning urine is best'], ['Fecalysis', 120],
  ['Fasting Blood Sugar (FBS)', 190, describeFasting('8 to 10')], ['HbA1c', 850, 'Average blood sugar of three months'], ['Lipid Profile', 950, describeFasting('10 to 12')],
  ['Creatinine', 220], ['Blood Urea Nitrogen (BUN)', 220], ['Uric Acid', 220], ['SGPT (ALT)', 290], ['SGOT (AST)', 290],
  ['Total Cholesterol', 240, describeFasting('10 to 12')], ['Triglycerides', 340, describeFasting('10 to 12')], ['Sodium', 310], ['Potassium', 310], ['Chloride', 310],
  ['Ionized Calcium', 620], ['Magnesium', 480], ['Phosphorus', 360], ['Albumin', 270], ['Total Protein', 270], ['Bilirubin', 450],
  ['Alkaline Phosphatase', 340], ['Amylase', 520], ['Lipase', 640], ['TSH', 690, 'Thyroid-stimulating hormone'], ['Free T3', 720], ['Free T4', 720],
  ['Blood Typing', 260, 'ABO and Rh'], ['Erythrocyte Sedimentation Rate (ESR)', 230], ['C-Reactive Protein (CRP)', 780], ['Prothrombin Time', 460],
  ['Partial Thromboplastin Time', 520], ['Ferritin', 1150], ['Serum Iron', 560], ['Vitamin D', 2600], ['Vitamin B12', 1900],
  ['Hepatitis B Surface Antigen', 380], ['Hepatitis B Antibody', 540], ['Hepatitis C Antibody', 920], ['HIV Screening', 790], ['Syphilis Screening (RPR)', 330],
  ['Dengue NS1 Antigen', 1250], ['Dengue IgG and IgM', 1200], ['Pregnancy Test (Serum)', 420], ['Prostate-Specific Antigen (PSA)', 1450],
  ['Oral Glucose Tolerance Test', 880, describeFasting('8 to 10')], ['Urine Culture', 1350], ['Urine Microalbumin', 740], ['Fecal Occult Blood', 390],
];

/** Branches charge 10% less than the laboratory's home service, rounded to 10 pesos. */
const getBranchPrice = (homePrice: number) => Math.round(homePrice * 0.09) * 10;

/** `unitPrice` is the price of a test at home, and `HPERegSRP` the price at a branch. */
const createLabTest = ([name, pesos, description = '']: PriceRow, number: number) => ({
  testId: `test${number}`,
  name,
  description,
  unitPrice: pesos,
  HPERegSRP: getBranchPrice(pesos),
  /** The code of the test at the laboratory's branches. They have no fixed price for tests without a code. */
  hpTestCode: `L${100 + number}` as string | null,
  /** The laboratory only sets the price of a special test after it has checked the order. */
  HPESpecialTest: name === 'HbA1c',
  provider: 'variro',
  available: true,
  atHome: true,
});

export type LabTest = ReturnType<typeof createLabTest>;

/** The second part of each row overrides the standard fields of the test. */
const specialTests: [PriceRow, Partial<LabTest>][] = [
  [
    ['COVID-19 RT-PCR', 2800, 'Results in 24 to 48 hours'],
    { testId: 'fba89fae-3189-4d17-af57-46c2ceed4956', provider: 'amplify' },
  ],
  [['COVID-19 Rapid Antigen', 900, 'Results within the hour'], { provider: 'amplify' }],
  [['12-Lead ECG', 750, 'Read by a cardiologist'], { provider: 'dirazoruv' }],
  [['24-Hour Holter Monitoring', 4200], { provider: 'dirazoruv', hpTestCode: null }],
  [['2D Echocardiogram', 3900], { provider: 'dirazoruv', HPESpecialTest: true }],
  [['Allergy Panel', 7800, 'Sent to a reference laboratory'], { HPESpecialTest: true }],
  [['Cortisol', 1100], { HPERegSRP: 0 }],
  [['Ammonia', 980, 'Not offered at present'], { available: false }],
  [['Chest X-Ray', 420], { atHome: false }],
  [['Whole Abdomen Ultrasound', 2100, describeFasting('6 to 8')], { atHome: false }],
  [['Cranial CT Scan', 6200], { atHome: false, HPESpecialTest: true }],
];

export const labTests: LabTest[] = [
  ...standardTests.map((row, index) => createLabTest(row, index + 1)),
  ...specialTests.map(([row, changedFields], index) => ({
    ...createLabTest(row, standardTests.length + index + 1),
    ...changedFields,
  })),
];

export function findLabTest(nameStart: string): LabTest {
  const labTest = labTests.find(({ name }) => name.startsWith(nameStart));
  if (!labTest) throw new Error(`There is no sample test that begins with "${nameStart}".`);
  return labTest;
}
