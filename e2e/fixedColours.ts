/**
 * Text on a background, where the app's design fixes the colours although their contrast is low.
 * A colour that is open to choice doesn't belong here: choose one that can be read.
 */
export const fixedColours = [
  // Grey labels
  '#7b8185 on #ffffff',
  '#7b8185 on #f6f8f9',
  '#7b8185 on #f5f5f5', // the unit of a bottle
  '#7b8185 on #f5f6f7', // the time in a chat's bubble
  '#798084 on #ffffff',
  '#b2babf on #ffffff', // what can't be chosen
  '#909090 on #ffffff', // a lab service that can't be chosen
  '#b5bec2 on #ffffff', // a void bill, a session without files
  '#ffffff on #b2babf', // a finished step, the letters of an avatar
  '#ffffff on #cbcbcb', // a specialty without a doctor
  // The brand's blue, purple and green
  '#1c9ef9 on #ffffff',
  '#1c9ef9 on #f6f8f9', // a link in a gift card's terms
  '#1c9ef9 on #f5f6f7', // a link in a chat's bubble
  '#ffffff on #1c9ef9',
  '#c7e7fe on #8ecffc', // the same at half strength: a message that isn't sent yet
  '#ffffff on #0099ff', // the media viewer's save button
  '#736fdc on #ffffff',
  '#ffffff on #736fdc',
  '#6a6ef6 on #ffffff', // rewards points
  '#25ca85 on #ffffff',
  '#ffffff on #25ca85',
  '#089759 on #ffffff', // a green outlined button
  // Errors, warnings and successes
  '#ff4b54 on #ffffff',
  '#fcebeb on #de3b3b', // the snackbars, which are a little translucent
  '#ebfaf4 on #3bcf91',
  '#c17819 on #fdf1de', // a form's note
  '#ed7e17 on #ffffff',
  '#ffffff on #ed7e17', // a booking under review
  '#0fb16d on #ffffff',
  '#0fb16d on #f4fcf9', // a doctor who is available now
  '#009b59 on #ffffff', // a live request
  '#0bab6b on #ffffff', // a pharmacist who is online
  '#00be78 on #ffffff', // an accepted consultation
  '#e47600 on #ffffff', // a pending one
  '#2edc6e on #ffffff', // a cleared bill
  // A profile before and after it is verified
  '#ff5825 on #ffffff',
  '#ffad94 on #ffffff',
  '#61beff on #ffffff',
  // Compliments: the others, the chosen one, its description
  '#808080 on #ffffff',
  '#736fdc on #fff0e3',
  '#736fdc on #dfdef4',
  // The next vaccine, on the baby's card and on its dashboard
  '#8c86fb on #ecf7ff',
  '#ed7e17 on #ecf7ff',
  '#8c86fb on #f6f4ff',
  '#8c86fb on #f8f7ff', // the next vaccine on the dashboard
  '#ed7e17 on #f6f4ff',
  // The baby book
  '#618676 on #ecfff6', // the growth panel
  '#1ab876 on #ecfff6',
  '#9f7777 on #fff1f1', // the same where a measurement is to be watched
  '#f53333 on #fff1f1',
  '#7b8185 on #f3f7fc', // the chart's tabs and pills
  '#25ca85 on #f3f7fc',
  '#1c9ef9 on #f3f7fc',
  '#a4a4a4 on #ffffff', // the other tab of its consultations
  '#7b8185 on #f6f4ff', // a visit's dose number
  '#736fdc on #f6f4ff', // the request for vaccine records
  '#ffffff on #d85835', // milestones to catch up on
  '#a4a4a4 on #f5f5f5', // a time that isn't chosen yet
  // The women's health campaign
  '#ff508a on #f8edea',
  '#ff508a on #ffffff',
  '#0095b9 on #ffffff',
  '#b68000 on #ffffff',
  '#008f14 on #ffffff',
];
