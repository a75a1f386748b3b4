/** Only needed in browsers: on phones, screen readers and keyboards can skip a list themselves. */
export const SkipList = () => null;
