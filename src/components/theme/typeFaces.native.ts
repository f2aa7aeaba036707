/** The native apps contain the font files: see "expo-font" in app.json. */
export const TypeFaces = { Roboto: 'Roboto', DDIN: 'D-DIN', RobotoMono: 'Roboto Mono' };
