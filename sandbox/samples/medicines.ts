/**
 * Turns a compact price list into the flat list of medicines for a sample pharmacy. The rows sit
 * in subcategories, which sit in categories. `products` flattens that tree and pairs each row with
 * each maker, and `medicines` then derives ids, names, prices and gaps in the data from the
 * position in the flat list. The order of the rows therefore matters: a new row in the middle
 * changes the ids of the medicines after it. The two find functions search the finished list, by
 * id or by generic name.
 */
type ProductRow = [genericName: string, form: string, dosage: string, pesos: number, packaging?: string];

/**
 * A subcategory of medicines, with its tile on the pharmacy's start page. `isRx` is 1 if the products need a
 * prescription.
 */
type Subcategory = { title: string; picture: string; isRx: 0 | 1; products: ProductRow[] };

/**
 * Takes the rows as rest arguments, so that each is checked as a `ProductRow` and the list needs
 * no extra brackets. `isRx` holds for the whole subcategory; a product with a different rule has
 * to go into another one.
 */
const createSubcategory = (title: string, picture: string, isRx: 0 | 1, ...products: ProductRow[]): Subcategory => ({
  title,
  picture,
  isRx,
  products,
});

// biome-ignore format: a subcategory reads best as a block
export const categories: { title: string; subcategories: Subcategory[] }[] = [
  { title: 'Everyday Remedies', subcategories: [
    createSubcategory('Pain & Fever', 'thermometer', 0,
      ['Paracetamol', 'Tablet', '500 mg', 2.75], ['Ibuprofen', 'Capsule', '200 mg', 7], ['Naproxen', 'Tablet', '220 mg', 14],
      ['Mefenamic Acid', 'Capsule', '250 mg', 5.5], ['Aspirin', 'Tablet', '325 mg', 3], ['Diclofenac', 'Gel', '1%', 168, '20 g']),
    createSubcategory('Cough & Colds', 'sneezing-face', 0,
      ['Carbocisteine', 'Capsule', '500 mg', 8.25], ['Ambroxol', 'Tablet', '30 mg', 6], ['Lagundi', 'Syrup', '300 mg/5 mL', 96, '120 mL'],
      ['Guaifenesin', 'Syrup', '100 mg/5 mL', 82, '60 mL'], ['Dextromethorphan', 'Tablet', '15 mg', 9], ['Saline Nasal', 'Drops', '0.65%', 98, '30 mL']),
    createSubcategory('Allergy', 'blossom', 0,
      ['Cetirizine', 'Tablet', '10 mg', 12], ['Loratadine', 'Tablet', '10 mg', 15], ['Diphenhydramine', 'Capsule', '25 mg', 8],
      ['Chlorphenamine', 'Tablet', '4 mg', 3.5], ['Fexofenadine', 'Tablet', '120 mg', 29]),
    createSubcategory('Stomach Care', 'bowl-with-spoon', 0,
      ['Loperamide', 'Capsule', '2 mg', 6.5], ['Oral Rehydration Salts', 'Sachet', '4.1 g', 14], ['Simethicone', 'Tablet', '80 mg', 11],
      ['Calcium Carbonate', 'Tablet', '500 mg', 7.5], ['Bisacodyl', 'Tablet', '5 mg', 16], ['Psyllium Fiber', 'Sachet', '5.4 g', 22]),
    createSubcategory('First Aid', 'adhesive-bandage', 0,
      ['Povidone-Iodine', 'Solution', '10%', 88, '60 mL'], ['Isopropyl Alcohol', 'Solution', '70%', 54, '250 mL'], ['Hydrogen Peroxide', 'Solution', '3%', 32, '120 mL'],
      ['Adhesive Strips', 'Box', '', 68, '20 pieces'], ['Sterile Gauze', 'Box', '', 95, '12 pads']),
    createSubcategory('Skin Care', 'lotion-bottle', 0,
      ['Clotrimazole', 'Cream', '1%', 145, '10 g'], ['Hydrocortisone', 'Cream', '1%', 172, '10 g'], ['Calamine', 'Lotion', '8%', 76, '60 mL'],
      ['Benzoyl Peroxide', 'Gel', '5%', 265, '15 g'], ['Zinc Oxide', 'Cream', '15%', 118, '30 g']),
    createSubcategory('Eye Care', 'eye', 0,
      ['Hypromellose', 'Drops', '0.3%', 135, '10 mL'], ['Carmellose', 'Drops', '0.5%', 248, '15 mL'], ['Tetrahydrozoline', 'Drops', '0.05%', 104, '7.5 mL']),
  ] },
  { title: 'Maintenance Medicines', subcategories: [
    createSubcategory('Blood Pressure', 'stethoscope', 1,
      ['Losartan', 'Tablet', '50 mg', 11.5], ['Losartan', 'Tablet', '100 mg', 17], ['Amlodipine', 'Tablet', '5 mg', 6.25], ['Amlodipine', 'Tablet', '10 mg', 9.75],
      ['Telmisartan', 'Tablet', '40 mg', 21], ['Metoprolol', 'Tablet', '50 mg', 4.5], ['Enalapril', 'Tablet', '10 mg', 10], ['Carvedilol', 'Tablet', '6.25 mg', 8],
      ['Hydrochlorothiazide', 'Tablet', '25 mg', 5]),
    createSubcategory('Heart & Cholesterol', 'anatomical-heart', 1,
      ['Atorvastatin', 'Tablet', '20 mg', 16], ['Atorvastatin', 'Tablet', '40 mg', 23], ['Rosuvastatin', 'Tablet', '10 mg', 19.5], ['Simvastatin', 'Tablet', '20 mg', 9],
      ['Fenofibrate', 'Capsule', '160 mg', 27], ['Clopidogrel', 'Tablet', '75 mg', 18]),
    createSubcategory('Diabetes', 'drop-of-blood', 1,
      ['Metformin', 'Tablet', '500 mg', 3.75], ['Metformin', 'Tablet', '850 mg', 7], ['Gliclazide', 'Tablet', '80 mg', 6.5], ['Glimepiride', 'Tablet', '2 mg', 12],
      ['Sitagliptin', 'Tablet', '100 mg', 46], ['Insulin Glargine', 'Pen', '100 units/mL', 640, '3 mL'], ['Liraglutide', 'Pen', '6 mg/mL', 3150, '3 mL']),
    createSubcategory('Asthma', 'lungs', 1,
      ['Salbutamol', 'Inhaler', '100 mcg', 285, '200 doses'], ['Budesonide', 'Inhaler', '200 mcg', 560, '100 doses'], ['Montelukast', 'Tablet', '10 mg', 24],
      ['Prednisone', 'Tablet', '10 mg', 5.25]),
    createSubcategory('Bones & Joints', 'bone', 1,
      ['Allopurinol', 'Tablet', '100 mg', 5], ['Colchicine', 'Tablet', '500 mcg', 4], ['Celecoxib', 'Capsule', '200 mg', 22], ['Febuxostat', 'Tablet', '40 mg', 31]),
  ] },
  { title: 'On Prescription', subcategories: [
    createSubcategory('Antibiotics', 'microbe', 1,
      ['Amoxicillin', 'Capsule', '500 mg', 7.5], ['Amoxicillin', 'Syrup', '250 mg/5 mL', 92, '60 mL'], ['Co-Amoxiclav', 'Tablet', '625 mg', 38], ['Cefalexin', 'Capsule', '500 mg', 13],
      ['Cefuroxime', 'Tablet', '500 mg', 42], ['Azithromycin', 'Tablet', '500 mg', 65], ['Ciprofloxacin', 'Tablet', '500 mg', 18], ['Mupirocin', 'Cream', '2%', 215, '5 g']),
    createSubcategory('Acid & Ulcers', 'pill', 1,
      ['Omeprazole', 'Capsule', '20 mg', 17], ['Pantoprazole', 'Tablet', '40 mg', 28], ['Domperidone', 'Tablet', '10 mg', 11], ['Famotidine', 'Tablet', '20 mg', 15]),
    createSubcategory('Thyroid', 'butterfly', 1,
      ['Levothyroxine', 'Tablet', '50 mcg', 6.75], ['Levothyroxine', 'Tablet', '100 mcg', 11], ['Methimazole', 'Tablet', '5 mg', 9.5]),
  ] },
  { title: 'Family Wellness', subcategories: [
    createSubcategory('Vitamins', 'tangerine', 0,
      ['Ascorbic Acid', 'Tablet', '500 mg', 2.5], ['Ascorbic Acid + Zinc', 'Capsule', '500 mg', 7], ['Vitamin B Complex', 'Tablet', '', 4.75], ['Vitamin D3', 'Capsule', '1000 IU', 8.5],
      ['Vitamin E', 'Capsule', '400 IU', 10], ['Multivitamins', 'Tablet', '', 6], ['Fish Oil', 'Capsule', '1000 mg', 12.5],
      ['Food Supplement', 'Capsule', '500 mg', 6.5]),
    createSubcategory('Baby & Kids', 'baby-bottle', 0,
      ['Paracetamol', 'Drops', '100 mg/mL', 62, '15 mL'], ['Paracetamol', 'Syrup', '250 mg/5 mL', 105, '60 mL'], ['Cetirizine', 'Syrup', '5 mg/5 mL', 138, '30 mL'],
      ['Ascorbic Acid', 'Syrup', '100 mg/5 mL', 112, '120 mL'], ['Zinc Sulfate', 'Syrup', '20 mg/5 mL', 89, '60 mL'], ['Diapers', 'Box', '', 372, '30 pieces']),
    createSubcategory('Women’s Health', 'tulip', 0,
      ['Folic Acid', 'Capsule', '5 mg', 4.25], ['Ferrous Sulfate', 'Tablet', '325 mg', 2.25], ['Calcium + Vitamin D', 'Tablet', '600 mg', 7.75], ['Pregnancy Test', 'Box', '', 85, '1 kit']),
    createSubcategory('Health Devices', 'face-with-medical-mask', 0,
      ['Digital Thermometer', 'Box', '', 189, '1 piece'], ['Face Masks', 'Box', '', 120, '50 pieces'], ['Glucose Test Strips', 'Box', '', 690, '25 strips']),
  ] },
];

/** Each product is available from two makers. Each maker multiplies the product's standard price by its markup. */
const makers = [
  { name: 'Ginhawa', markup: 1 },
  { name: 'Lunas', markup: 1.4 },
];

/**
 * The first `flatMap` joins the subcategories of all categories, so `subcategoryNumber` runs on
 * across them: "Pain & Fever" is 0, "Eye Care" is 6 and "Blood Pressure", in the next category, is
 * 7. The makers are the innermost loop, which puts the two versions of a product side by side,
 * Ginhawa at an even index and Lunas at the odd one after it.
 */
const products = categories
  .flatMap(({ subcategories }) => subcategories)
  .flatMap((subcategory, subcategoryNumber) =>
    subcategory.products.flatMap((product) =>
      makers.map((maker) => ({ subcategory, subcategoryNumber, product, maker })),
    ),
  );

/**
 * `index` counts product and maker pairs, not rows. The third row, Naproxen, has the indexes 4 and
 * 5.
 */
export const medicines = products.map(({ subcategory, subcategoryNumber, product, maker }, index) => {
  // Most rows leave out the packaging, which then becomes an empty text instead of undefined. The
  // first three values are all strings, so the compiler wouldn't notice if two of them were
  // swapped in a row.
  const [genericName, form, dosage, pesos, packaging = ''] = product;
  // A few sample medicines have no price, and a few have no picture.
  const hasPrice = index % 24 !== 9;
  // Hits the indexes 7, 25, 43 and so on; 7 is Mefenamic Acid from Lunas. Both this rule and the
  // one for prices only meet odd indexes, so Ginhawa products have a price and a picture. The two
  // rules never meet at the same index, so no medicine lacks both.
  const hasPicture = index % 18 !== 7;
  // Quarters keep the marked-up prices plausible. Paracetamol from Lunas costs 2.75 * 1.4 = 3.85;
  // times 4 is 15.4, which rounds to 15 and gives 3.75.
  const roundToQuarterPeso = (price: number) => Math.round(price * 4) / 4;
  // The ids start at 1001 and have no gaps, so Paracetamol is 1001 from Ginhawa and 1002 from
  // Lunas. A missing price is null, not 0, and code that calculates with `maxprice` must handle
  // that.
  return {
    profileid: 1001 + index,
    maker: maker.name,
    brandname: `${maker.name} ${genericName}`,
    genericname: genericName,
    formname: form,
    dosage,
    packaging,
    maxprice: hasPrice ? roundToQuarterPeso(pesos * maker.markup) : null,
    hasPicture,
    isRx: subcategory.isRx,
    subcategory: subcategory.title,
    subcategoryNumber,
  };
});

/**
 * Follows from the object built above, so a field added there appears here without further work.
 */
export type Medicine = (typeof medicines)[number];

/** Finds a medicine by its `profileid`, which can be a number or a text. */
export const findMedicineById = (id: unknown): Medicine | undefined =>
  medicines.find(({ profileid: medicineID }) => String(medicineID) === String(id));

/**
 * Throws for an unknown name, whereas `findMedicineById` returns undefined. It suits names that
 * are known to be in the list.
 */
export function findMedicine(genericName: string): Medicine {
  // The full name must match, so "Ascorbic Acid" doesn't find "Ascorbic Acid + Zinc". If several
  // products share a name, the first row wins, in its Ginhawa version: "Paracetamol" gives the 500
  // mg tablet, not the drops or the syrup for children. The result therefore has a price and a
  // picture.
  const medicine = medicines.find(({ genericname }) => genericname === genericName);
  // A misspelled name fails here, with the name in the message, and not later at the first use of
  // a missing medicine.
  if (!medicine) throw new Error(`There is no sample medicine with the generic name "${genericName}".`);
  return medicine;
}
