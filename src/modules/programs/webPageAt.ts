/** The parameters of the viewer for the programmes' and the help site's pages. */
export const webPageAt = (url: string) => ({ url, title: 'Tessaline', showBottomBar: false });
