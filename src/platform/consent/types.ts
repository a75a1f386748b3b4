/** The only consent category that the app uses. It covers personalized ads and audience measurement. */
export type ConsentCategory = 'C0004';
/** 1: given. 0: refused or withdrawn. -1: not decided yet. */
export type ConsentStatus = 1 | 0 | -1;

/** The member's assumed location. If it's empty, the consent service determines it. */
export type ConsentLocation = { countryCode?: string; regionCode?: string };

export type ConsentSettings = {
  cdnUrl: string;
  appId: string;
  language: string;
  location: ConsentLocation;
};

export type ConsentInteraction =
  | 'bannerAllow'
  | 'bannerReject'
  | 'preferenceCenterAllow'
  | 'preferenceCenterRejectAll';
