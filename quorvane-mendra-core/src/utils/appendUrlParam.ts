export const AdsConstants = {
  /** The query parameter of article links that carries the ad-targeting value. */
  ADS_PARAMETER_NAME: 'appD',
} as const;
export type AdsConstants = (typeof AdsConstants)[keyof typeof AdsConstants];

/** Sets a query parameter of an absolute address. Any other text is given back as it is. */
export const appendUrlParam = (address: string, name: string, value: string): string => {
  try {
    const url = new URL(address);
    url.searchParams.set(name, value);
    return url.toString();
  } catch (error) {
    console.log(error instanceof Error ? error.message : error);
    return address;
  }
};
