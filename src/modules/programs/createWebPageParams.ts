/** Returns the route params with which the web viewer shows a page of a programme or of the help centre. */
export const createWebPageParams = (url: string) => ({ url, title: 'Tessaline', showBottomBar: false });
