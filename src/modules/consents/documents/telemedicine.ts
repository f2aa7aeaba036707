/*
 * Builds the telemedicine consent form in English and Filipino as plain data for the consent
 * screen. Small helpers turn each pair of texts into two paragraphs, English first, and give them
 * the classes and types by which the screen styles them and finds the agreements. The form is
 * built once, when the module loads. That matters because the screen remembers checked agreements
 * by object identity, so the same paragraph objects have to be there on each render.
 */
import { CONSENT_LINKS } from '@/modules/accounts/constants';

import type { ConsentDocument, Paragraph, Section } from '../types';

/**
 * The helpers go by position, and the labels exist only for the reader. Both parts are strings, so
 * the compiler does not notice a swapped pair, which would put the Filipino text in the English
 * style and, in an agreement, next to the checkbox.
 */
type BilingualText = [english: string, filipino: string];

/**
 * The English paragraph has no class and so gets the default style, while the translation below it
 * is in italics. The screen uses the text of a paragraph as its React key, so no two paragraphs of
 * a section may have the same text, not even a text and its translation.
 */
const createParagraphs = ([english, filipino]: BilingualText): Paragraph[] => [
  { text: english },
  { text: filipino, class: 'pItalic' },
];

/**
 * Both titles go into one string with a line break, such as "Rights" above "Mga karapatan". That
 * string is also the React key of the section, so it must be unique in the form. The pairs are
 * flattened in order, so the five pairs about the nature of a consultation become ten paragraphs,
 * each translation right after its English text. The title gets no class here, so a section that
 * needs one has to be written out.
 */
const createSection = (title: BilingualText, ...paragraphs: BilingualText[]): Section => ({
  title: { text: title.join('\n') },
  paragraphs: paragraphs.flatMap(createParagraphs),
});

/**
 * Only the English paragraph has the type agreement, so a pair gives one checkbox, not two, and
 * the Filipino text is a mere label below it. The link fields are spread last and therefore win
 * over the text and type set before them. Without them the agreement is plain text with no link.
 */
const createAgreement = ([english, filipino]: BilingualText, linkFields: Partial<Paragraph> = {}): Paragraph[] => [
  { text: english, type: 'agreement', ...linkFields },
  { text: filipino, class: 'agreementLabel' },
];

/**
 * Serves as the default document of both versions of the screen, so a change here shows in both.
 * The first and last sections are written out, because they need a heading class or agreements,
 * which createSection cannot produce. The last one holds three agreements in six paragraphs. In
 * the second version the patient must check all three before accepting, so another agreement also
 * becomes mandatory there. The tests rely on the number three and on the link titled "Terms and
 * Conditions".
 */
export const telemedicine: ConsentDocument = {
  lastUpdated: '05/01/2020',
  data: [
    {
      title: { text: 'AUTHORIZATION AND CONSENT FORM TO PARTICIPATE IN TELEMEDICINE CONSULTATION', class: 'h2' },
      paragraphs: [
        { text: 'AWTORISASYON AT PAHINTULOT SA PAGLAHOK SA KONSULTASYONG TELEMEDICINE', class: 'h2' },
        ...createParagraphs([
          'This form is for patients, and for the parents and guardians of patients, who consult a doctor online. It tells how such a consultation works, and asks for your consent to it.',
          'Ang pormularyong ito ay para sa mga pasyente, at sa mga magulang at tagapag-alaga ng mga pasyente, na kumokonsulta sa doktor online. Ipinaliliwanag nito kung paano ang ganitong konsultasyon, at hinihingi ang iyong pahintulot dito.',
        ]),
      ],
    },
    createSection(
      ['Purpose and Benefits', 'Mga layunin at benepisyo'],
      [
        'With telemedicine you can consult your doctor from where you are. It saves travel and waiting time, and lowers the risk of catching an illness on the way.',
        'Sa telemedicine, makakakonsulta ka sa iyong doktor saan ka man naroroon. Nakakatipid ito sa biyahe at paghihintay, at nababawasan ang panganib na mahawa ng sakit sa daan.',
      ],
    ),
    createSection(
      ['Nature of Telemedicine Consultation', 'Anyo ng Konsultasyong Telemedicine'],
      [
        'You and your doctor talk by chat, voice call or video call. Your doctor may ask about your symptoms, your health history and your test results.',
        'Mag-uusap kayo ng iyong doktor sa chat, tawag o video call. Maaaring magtanong ang doktor tungkol sa iyong mga sintomas, kasaysayang pangkalusugan at resulta ng mga pagsusuri.',
      ],
      [
        'Your doctor cannot examine you in person, and relies on what you tell and show.',
        'Hindi ka masusuri ng doktor nang harapan, kaya umaasa siya sa iyong sinasabi at ipinapakita.',
      ],
      [
        'Please give true and complete information, and ask when something is not clear to you.',
        'Mangyaring magbigay ng totoo at kumpletong impormasyon, at magtanong kung may hindi malinaw sa iyo.',
      ],
      [
        'When an online consultation is not enough, your doctor may ask you to come to the clinic or to go to a hospital.',
        'Kung hindi sapat ang online na konsultasyon, maaari kang papuntahin ng doktor sa klinika o sa ospital.',
      ],
      [
        'Telemedicine is not for emergencies. In an emergency, go to the nearest hospital or call emergency services at once.',
        'Ang telemedicine ay hindi para sa emergency. Kung may emergency, pumunta agad sa pinakamalapit na ospital o tumawag sa emergency services.',
      ],
    ),
    createSection(
      ['Medical Information and Records', 'Impormasyong Pang-medikal at Mga Talaan.'],
      [
        'Your doctor keeps a record of the consultation, as of a visit to the clinic.',
        'Nagtatago ang doktor ng talaan ng konsultasyon, gaya ng sa pagbisita sa klinika.',
      ],
      [
        'The record may hold your messages, pictures, files, prescriptions and test results.',
        'Maaaring nasa talaan ang iyong mga mensahe, larawan, file, reseta at resulta ng mga pagsusuri.',
      ],
      [
        'You may ask your doctor for a copy of your record.',
        'Maaari kang humingi sa iyong doktor ng kopya ng iyong talaan.',
      ],
      [
        'Your doctor may share what is needed with others who take part in your care.',
        'Maaaring ibahagi ng doktor ang kinakailangang impormasyon sa iba pang kasama sa iyong pangangalaga.',
      ],
      [
        'Nobody else gets your record without your consent, unless the law requires it.',
        'Walang ibang makakakuha ng iyong talaan nang wala kang pahintulot, maliban kung hinihingi ng batas.',
      ],
      [
        'Neither you nor your doctor may record a call unless both of you agree.',
        'Hindi maaaring i-record mo o ng doktor ang tawag maliban kung pareho kayong pumapayag.',
      ],
      [
        'Show the prescriptions and documents that you receive in the app to your other doctors when they need them.',
        'Ipakita sa iba mong doktor ang mga reseta at dokumentong natanggap mo sa app kung kailangan nila ang mga ito.',
      ],
    ),
    createSection(
      ['Confidentiality', 'Confidentiality'],
      [
        'Your doctor, the clinic and this platform keep your information confidential, as the Data Privacy Act of 2012 requires. Please consult from a place where nobody else can listen.',
        'Pinananatiling kumpidensyal ng iyong doktor, ng klinika at ng platapormang ito ang iyong impormasyon, ayon sa Data Privacy Act of 2012. Mangyaring kumonsulta sa lugar na walang ibang nakikinig.',
      ],
    ),
    createSection(
      ['Risks and Consequences', 'Nakaambang Panganib at Kahihinatnan'],
      [
        'The connection may fail, or sound and picture may not be clear enough for your doctor to decide. The consultation may then be delayed or moved to the clinic. In rare cases, data may reach others in spite of all care.',
        'Maaaring maputol ang koneksyon, o hindi sapat ang linaw ng tunog at larawan upang makapagpasya ang doktor. Maaaring maantala ang konsultasyon o ilipat ito sa klinika. Sa bihirang pagkakataon, maaaring makarating sa iba ang datos sa kabila ng lahat ng pag-iingat.',
      ],
    ),
    createSection(
      ['Services', 'Mga serbisyo'],
      [
        'This platform brings you and your doctor together. It gives no medical advice of its own: consultation, diagnosis and treatment come from your doctor.',
        'Pinag-uugnay ka ng platapormang ito at ng iyong doktor. Hindi ito nagbibigay ng sariling payong medikal: ang konsultasyon, diagnosis at gamutan ay mula sa iyong doktor.',
      ],
    ),
    createSection(
      ['Rights', 'Mga karapatan'],
      [
        'You may refuse or end an online consultation at any time, and see your doctor in person instead. Your right to care stays the same.',
        'Maaari mong tanggihan o itigil ang online na konsultasyon anumang oras, at magpatingin nang harapan. Hindi magbabago ang iyong karapatan sa pangangalaga.',
      ],
    ),
    createSection(
      ['Financial Agreement', 'Kasunduang Pinansyal'],
      [
        'You pay the consultation fee and the service charge that the app shows before you book. Tests, medicines, and visits to a clinic or hospital are paid separately.',
        'Babayaran mo ang bayad sa konsultasyon at ang service charge na ipinapakita ng app bago ka mag-book. Hiwalay ang bayad sa mga pagsusuri, gamot, at pagpunta sa klinika o ospital.',
      ],
    ),
    {
      title: {
        text: 'Patient’s Consent To The Use of Telemedicine\nPagsang-ayon ng pasyente sa paggamit ng telemedicine consultation',
      },
      paragraphs: [
        ...createAgreement([
          'I have read and understood this form, and I consent to telemedicine consultations.',
          'Nabasa at naunawaan ko ang pormularyong ito, at pumapayag ako sa mga konsultasyong telemedicine.',
        ]),
        ...createAgreement(
          [
            'I accept the terms and conditions of this platform.',
            'Tinatanggap ko ang mga tuntunin at kundisyon ng platapormang ito.',
          ],
          { class: 'pLink', linkTitle: 'Terms and Conditions', link: CONSENT_LINKS.VX__Terms },
        ),
        ...createAgreement(['I consent to the privacy statement.', 'Pumapayag ako sa pahayag ukol sa privacy.'], {
          class: 'pLink',
          linkTitle: 'Privacy Statement',
          link: CONSENT_LINKS.VX__Privacy,
        }),
      ],
    },
  ],
};
