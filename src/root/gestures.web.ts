// A browser has no swipes, so it does without the library.
export {};
