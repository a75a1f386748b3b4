/** Codes of the community apps. */
export const AppName = {
  VDR: 'vdr',
  LUM: 'lum',
  NOR: 'nor',
  OSK: 'osk',
  PEL: 'pel',
  RIF: 'rif',
  SUT: 'sut',
  TAV: 'tav',
  QEB: 'qeb',
  WEN: 'wen',
  YAD: 'yad',
} as const;
export type AppName = (typeof AppName)[keyof typeof AppName];

export const ClientType = {
  WEB: 'web',
  APP: 'app',
} as const;
export type ClientType = (typeof ClientType)[keyof typeof ClientType];

/**
 * App codes are lower case and the converters compare them exactly, so a name such as 'VDR'
 * matches `AppName.VDR` only after this conversion.
 */
export const normalizeAppName = (appName: string): string => appName.toLowerCase();
