export const AdsConstants = {
  /** Query parameter that adds the ad-targeting value to article links. */
  ADS_PARAMETER_NAME: 'appD',
} as const;
export type AdsConstants = (typeof AdsConstants)[keyof typeof AdsConstants];

/** Sets a query parameter of an absolute URL. Other strings are returned unchanged. */
export const appendUrlParam = (url: string, name: string, value: string): string => {
  try {
    const parsedUrl = new URL(url);
    parsedUrl.searchParams.set(name, value);
    return parsedUrl.toString();
  } catch (error) {
    console.log(error instanceof Error ? error.message : error);
    return url;
  }
};
