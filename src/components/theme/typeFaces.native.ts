// The phone's build holds the faces already: see "expo-font" in app.json.
export {};
