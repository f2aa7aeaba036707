/** The phone's build holds the faces: see "expo-font" in app.json. */
export const TypeFaces = { Roboto: 'Roboto', DDIN: 'D-DIN', RobotoMono: 'Roboto Mono' };
