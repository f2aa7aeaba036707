/**
 * Text colours and their backgrounds that the accessibility check accepts. The app's design prescribes them, although
 * their contrast is low. Choose colours with enough contrast for everything that the design doesn't define. The
 * comments say where the app uses the colours.
 */
export const acceptedColourPairs = [
  // Grey texts
  '#7b8185 on #ffffff',
  '#7b8185 on #f6f8f9',
  '#7b8185 on #f5f5f5', // the unit of an amount in a questionnaire, such as ml
  '#7b8185 on #f5f6f7', // the time in a chat bubble
  '#798084 on #ffffff',
  '#b2babf on #ffffff', // disabled options
  '#909090 on #ffffff', // a disabled lab service
  '#b5bec2 on #ffffff', // a void bill, a consultation without files
  '#ffffff on #b2babf', // the number of a finished step, and the initials in an avatar
  '#ffffff on #cbcbcb', // a specialty without doctors
  // Texts and buttons in the brand's blue, purple and green
  '#1c9ef9 on #ffffff',
  '#1c9ef9 on #f6f8f9', // a link in a gift card's terms
  '#1c9ef9 on #f5f6f7', // a link in a chat bubble
  '#ffffff on #1c9ef9',
  '#c7e7fe on #8ecffc', // a half-transparent bubble: a message that isn't sent yet
  '#ffffff on #0099ff', // the media viewer's save button
  '#736fdc on #ffffff',
  '#ffffff on #736fdc',
  '#6a6ef6 on #ffffff', // rewards points
  '#25ca85 on #ffffff',
  '#ffffff on #25ca85',
  '#089759 on #ffffff', // a green outlined button
  // Errors, warnings and successes
  '#ff4b54 on #ffffff',
  '#fcebeb on #de3b3b', // an error snackbar, which is slightly transparent
  '#ebfaf4 on #3bcf91', // a success snackbar
  '#c17819 on #fdf1de', // a note in a form
  '#ed7e17 on #ffffff',
  '#ffffff on #ed7e17', // a booking under review
  '#0fb16d on #ffffff',
  '#0fb16d on #f4fcf9', // a doctor who is available now
  '#009b59 on #ffffff', // an open request
  '#0bab6b on #ffffff', // a pharmacist who is online
  '#00be78 on #ffffff', // an accepted consultation
  '#e47600 on #ffffff', // a pending consultation
  '#2edc6e on #ffffff', // a cleared bill
  // Unverified and verified profiles
  '#ff5825 on #ffffff',
  '#ffad94 on #ffffff',
  '#61beff on #ffffff',
  // Rating a consultation
  '#808080 on #ffffff', // a compliment in the rating that isn't selected
  '#736fdc on #fff0e3', // the selected compliment in the rating
  '#736fdc on #dfdef4', // the description of the selected compliment
  // Texts about a baby's next vaccine, on Home and in the baby book
  '#8c86fb on #ecf7ff',
  '#ed7e17 on #ecf7ff',
  '#8c86fb on #f6f4ff',
  '#8c86fb on #f8f7ff', // the next vaccine on the baby book's dashboard
  '#ed7e17 on #f6f4ff',
  // Other parts of the baby book
  '#618676 on #ecfff6', // the growth panel
  '#1ab876 on #ecfff6',
  '#9f7777 on #fff1f1', // the growth panel with a measurement that needs attention
  '#f53333 on #fff1f1',
  '#7b8185 on #f3f7fc', // the chart's tabs and pills
  '#25ca85 on #f3f7fc',
  '#1c9ef9 on #f3f7fc',
  '#a4a4a4 on #ffffff', // the consultations' tab that isn't selected
  '#7b8185 on #f6f4ff', // the dose number in a visit's summary
  '#736fdc on #f6f4ff', // the button that requests vaccine records
  '#ffffff on #d85835', // the banner about milestones that the parents haven't marked yet
  '#a4a4a4 on #f5f5f5', // a time that isn't selected yet
  // Texts of the women's health campaigns
  '#ff508a on #f8edea',
  '#ff508a on #ffffff',
  '#0095b9 on #ffffff',
  '#b68000 on #ffffff',
  '#008f14 on #ffffff',
];
