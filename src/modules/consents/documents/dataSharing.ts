import type { ConsentDocument } from '../types';

/** The consent for tests at a partner laboratory. */
export const dataSharing: ConsentDocument = {
  lastUpdated: '12/11/2020',
  data: [
    {
      title: {
        text: 'AUTHORIZATION AND CONSENT TO SHARE INFORMATION WITH VE-VUVUZIZIZ DIAGNOSTIC CENTER, INC.',
        class: 'h2',
      },
      paragraphs: [],
    },
    {
      title: { text: 'Purpose of Data Sharing' },
      paragraphs: [
        { text: 'The physicians who work with the laboratory may request these tests for their patients:' },
        { text: 'Blood tests\nUrine and stool tests\nX-ray\nUltrasound\nElectrocardiogram (ECG)' },
        { text: 'So that the tests can be done, I authorize:' },
        { text: 'my physician and this platform to share the records that the tests need with the laboratory;' },
        { text: 'the laboratory to release the results to me and to the physician who requested them.' },
      ],
    },
    {
      title: { text: 'Rights as Data Subject' },
      paragraphs: [
        {
          text: 'I may see the data that is kept about me, have it corrected or deleted, and withdraw this consent at any time. I may also turn to the National Privacy Commission.',
        },
      ],
    },
    {
      title: { text: 'Data Security' },
      paragraphs: [
        {
          text: 'The laboratory and this platform protect my data, and keep it only for as long as this purpose or the law requires.',
        },
      ],
    },
    {
      title: { text: 'Patient’s Consent to the Data Sharing' },
      paragraphs: [
        { text: 'I have read and understood this form.' },
        { text: 'I consent to the sharing of my data as it is described here.' },
      ],
    },
  ],
};
