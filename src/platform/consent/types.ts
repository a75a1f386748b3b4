export type ConsentCategory = 'C0004';
/** 1: given. 0: refused or withdrawn. -1: nobody has answered yet. */
export type ConsentStatus = 1 | 0 | -1;

/** Where the person is taken to be. An empty record leaves that to the service. */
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
