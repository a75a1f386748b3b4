export const MenopauseStatus = {
  PRE_MENOPAUSAL: 'pre',
  POST_MENOPAUSAL: 'post',
} as const;
export type MenopauseStatus = (typeof MenopauseStatus)[keyof typeof MenopauseStatus];

export const PathologyStatus = {
  POSITIVE: 'positive',
  NEGATIVE: 'negative',
} as const;
export type PathologyStatus = (typeof PathologyStatus)[keyof typeof PathologyStatus];

/** A member's receptor status. Each of `er`, `pr` and `her2` is a `PathologyStatus`. */
export interface Pathology {
  answered?: boolean | null;
  er?: string | null;
  pr?: string | null;
  her2?: string | null;
}

export interface WomensHealth {
  pregnant?: boolean | null;
  /** A `MenopauseStatus`. */
  menopausal?: string | null;
  pathology?: Pathology | null;
}
