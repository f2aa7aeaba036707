import type { TextTable } from '../TextTable';

export const messaging = {
  txt001: 'Tessaline',
  txt115: 'Send Proof of Payment',
  txt191: 'View Order Details',
  txt197: 'Send Proof of Payment',
  txt236: 'Use your HP coupon NOW to get 5% OFF Blood & Imaging Tests!',
  txt238: 'Sample is RESERVED for you at Tessaline Pharmacy. Hurry and claim it!',
  txt246: 'Delivery for your order has failed. Please message our Pharmacist here for more details.',
  txt257: '5% OFF Blood & Imaging Tests',
  txt815:
    'Thank you for booking. Expect a response here soon.\n\nFeel free to message us here for any concerns or questions.',
  txt841: 'The assigned staff facilitating the home service is below:',
  txt970: 'View Details',
  txt1447: 'Sign Up & Avail of Free First Sensor',
  txt1464: 'Join the MyFreeStyle Program',
  txt1465: 'By Dudeze',
  txt1468:
    'Manage your glucose with a painless scan! Know more about the FreeStyle Libre system and how it can benefit you',
} satisfies TextTable;
