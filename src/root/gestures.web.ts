// The browser build has no swipe gestures, so it doesn't load react-native-gesture-handler.
export {};
