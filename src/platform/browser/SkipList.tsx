/** Leads keyboards past a list. On phones they have ways of their own. */
export const SkipList = () => null;
