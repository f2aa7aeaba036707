/** Text on a background, where the app's design fixes both although their contrast is low. */
export const fixedColours = [
  // Grey labels
  '#7b8185 on #ffffff',
  '#7b8185 on #f6f8f9',
  '#7b8185 on #f5f5f5', // the unit of a bottle
  '#808080 on #ffffff', // the compliments that are not chosen
  '#736fdc on #fff0e3', // the chosen compliment
  '#736fdc on #dfdef4', // its description
  '#c17819 on #fdf1de', // the note of a reason to cancel
  '#7b8185 on #f5f6f7', // the time in a chat's bubble
  '#1c9ef9 on #f5f6f7', // a link in it
  // Links and blue buttons
  '#1c9ef9 on #ffffff',
  '#1c9ef9 on #f6f8f9',
  '#0090f5 on #ffffff',
  '#ffffff on #1c9ef9',
  '#ffffff on #0099ff', // the media viewer's save button
  // Errors and successes
  '#ff4b54 on #ffffff',
  '#ff4b54 on #f5f5f5',
  '#0fb16d on #ffffff',
  '#089759 on #ffffff', // a green outlined button
  '#ebfaf4 on #3bcf91',
  '#fcebeb on #de3b3b', // the snackbar of a failure
  '#25ca85 on #ffffff', // the current step of a form
  '#736fdc on #ffffff', // a chosen button
  '#787f84 on #cedce7', // the button of an incomplete page
  '#798084 on #ffffff', // the label colour
  '#ffffff on #25ca85', // green buttons
  '#0fb16d on #f4fcf9', // a doctor who is available now
  '#6a6ef6 on #ffffff', // rewards points
  '#ffffff on #736fdc', // the health assistant's tag
  '#909090 on #ffffff', // a lab service that can't be chosen
  '#b2babf on #ffffff', // the word in a divider
  '#ed7e17 on #ffffff', // a price that is not known yet
  '#ffffff on #ed7e17', // a booking under review
  '#ffffff on #b2babf', // the letters of an avatar
  '#00be78 on #ffffff', // how a consultation stands
  '#e47600 on #ffffff', // one that is pending
  '#b5bec2 on #ffffff', // a session without files
  '#2edc6e on #ffffff', // a cleared bill
  '#b5bec2 on #ffffff', // a void one
  '#8c86fb on #e3f3ff', // the baby card's next vaccine
  '#ed7e17 on #e3f3ff', // what it says is due
  '#da2525 on #e3f3ff', // or overdue
  // The baby book's growth panel, tabs and pills
  '#618676 on #ecfff6',
  '#1ab876 on #ecfff6',
  '#7b8185 on #f3f7fc',
  '#25ca85 on #f3f7fc',
  '#1c9ef9 on #f3f7fc',
  '#8c86fb on #f8f7ff',
  '#a4a4a4 on #ffffff', // the other tab of a baby's consultations
  '#7b8185 on #f6f4ff', // a visit's dose number
  '#8c86fb on #f3f2ff', // the dashboard's next vaccine
  '#ffffff on #d85835', // milestones to catch up on
  '#736fdc on #f6f4ff', // the request for vaccine records
  '#009b59 on #ffffff', // a live request, and the tag of the consult-now card
  '#ffffff on #cbcbcb', // a specialty without a doctor
  '#ff508a on #f8edea', // the pink campaign's header
  // The women's health banners
  '#ff508a on #ffffff',
  '#0095b9 on #ffffff',
  '#b68000 on #ffffff',
  '#008f14 on #ffffff',
];
