/** Synchronous store for strings. Keys may contain letters, digits, ".", "-" and "_". */
export type TextStore = {
  getItem: (key: string) => string | null;
  setItem: (key: string, value: string) => void;
  removeItem: (key: string) => void;
};
