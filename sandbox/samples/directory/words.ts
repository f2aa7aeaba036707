/**
 * Supplies the word lists and fixed texts from which sample doctors can be put together. The name
 * and school lists are written as comma-separated text, and `splitNames` turns them into arrays
 * once, when the module loads. Their type promises at least one entry, so that the first entry
 * counts as a string without a check. The FAQs and badges are plain arrays of objects.
 */
type Names = [string, ...string[]];

/**
 * The separator is a comma with whitespace after it. A line break with its indentation counts as
 * whitespace, so wrapped text leaves no trace in the names. Text without a separator gives one
 * entry, so the cast to a non-empty list holds.
 */
const splitNames = (text: string) => text.split(/,\s+/) as Names;

/**
 * The keys are the same words as the `gender` values of a doctor.
 */
export const firstNames = {
  female: splitNames(`Andrea, Angelica, Bea, Carmela, Cecilia, Corazon, Divina, Elena, Frances, Gloria, Imelda, Isabel,
    Jasmine, Josefina, Karen, Katrina, Leonora, Lourdes, Luz, Maricel, Michelle, Nina, Pilar, Regina, Rosario, Sofia,
    Teresa, Veronica`),
  male: splitNames(`Adrian, Alfonso, Antonio, Benjamin, Carlo, Dante, Eduardo, Emilio, Enrique, Felipe, Gabriel, Gerardo,
    Ignacio, Jaime, Joaquin, Leandro, Lorenzo, Manuel, Marco, Nestor, Paolo, Rafael, Renato, Rodel, Samuel, Tomas,
    Vicente, Wilfredo`),
};

/**
 * Names with a space inside, such as "De Guzman", stay whole because only a comma separates.
 */
export const lastNames =
  splitNames(`Abad, Agbayani, Alcantara, Almario, Bacani, Balagtas, Bautista, Buenaventura, Cabrera,
  Capili, Castañeda, Chua, Dalisay, De Guzman, Del Rosario, Dimaano, Escobar, Espiritu, Evangelista, Fajardo, Galang,
  Gatchalian, Hidalgo, Ilustre, Javier, Lacson, Legaspi, Lim, Macaraeg, Magpantay, Mercado, Navarro, Nepomuceno,
  Ordoñez, Pangilinan, Pascual, Quiambao, Quizon, Roxas, Salonga, Samonte, Soriano, Tan, Tuazon, Umali, Uy, Valdez,
  Ventura, Yulo, Zamora`);

/**
 * A school with a comma in its name would become two entries here.
 */
export const schools =
  splitNames(`University of the Philippines Manila, University of Santo Tomas, Far Eastern University,
  Ateneo School of Medicine, Cebu Institute of Medicine, West Visayas State University, Davao Medical School`);

export const doctorFAQs = [
  {
    question: 'What should I bring to my first visit?',
    answer: 'An ID, your health card if you have one, your latest test results and a list of the medicines you take.',
  },
  {
    question: 'How long does a consultation take?',
    answer: 'About twenty minutes. A first visit can take half an hour.',
  },
  {
    question: 'Can I get a medical certificate?',
    answer: 'Yes, once I have seen you. It arrives among your files on the same day.',
  },
  {
    question: 'Do seniors and persons with disability pay less?',
    answer: 'Yes, a fifth less. Please add your ID when you book.',
  },
  {
    question: 'What if I cannot make it?',
    answer: 'Cancel in the app by the evening before, so that another patient can have your place.',
  },
];

/** The badges that doctors can have. `picture` is the name of an emoji drawing. */
export const badges = [
  { badgeid: 'REPLY_TIME_GUARANTEE', badgename: 'Replies to bookings on time', picture: 'stopwatch' },
  { badgeid: 'VERIFIED', badgename: 'Licence verified', picture: 'shield' },
  { badgeid: 'FAVORITE', badgename: 'A favorite of patients', picture: 'sparkling-heart' },
  { badgeid: 'E_PRESCRIPTION', badgename: 'Sends prescriptions to the app', picture: 'pill' },
  { badgeid: 'PUNCTUAL', badgename: 'Starts on time', picture: 'alarm-clock' },
  { badgeid: 'THOUSAND', badgename: 'More than 1,000 consultations', picture: 'trophy' },
  { badgeid: 'PIONEER', badgename: 'Here from the first year', picture: 'sports-medal' },
];
