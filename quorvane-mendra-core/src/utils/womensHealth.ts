/*
 * Validates a women's health record and brings it into one fixed shape. The combined function
 * checks the raw input first and then fills the gaps with null. A missing record passes the checks
 * and yields a record of nulls.
 */
import { MenopauseStatus, PathologyStatus, type Pathology, type WomensHealth } from '../model';
import { isEmpty } from './stringUtils';

/**
 * Typed as plain strings so that includes accepts input that is not yet checked.
 */
const menopauseValues: readonly string[] = Object.values(MenopauseStatus);
const pathologyValues: readonly string[] = Object.values(PathologyStatus);

/**
 * Blank text counts as no answer, in line with normalizeWomensHealth, which turns it into null.
 */
export const isValidMenopausalOption = (menopausal?: string | null): boolean =>
  isEmpty(menopausal) || menopauseValues.includes(menopausal);

export const throwIfInvalidMenopausalOption = (menopausal?: string | null): void => {
  if (!isValidMenopausalOption(menopausal)) {
    throw new Error(
      `${menopausal} is not a valid menopausal option - it must be null/undefined, pre, or post`,
    );
  }
};

export const throwIfInvalidPathologyObject = (pathology?: Pathology | null): void => {
  for (const receptor of ['er', 'pr', 'her2'] as const) {
    const value = pathology?.[receptor];
    // Unanswered receptors are skipped. The first one with an unlisted value throws.
    if (value && !pathologyValues.includes(value)) {
      throw new Error(`pathology ${receptor} value can only be positive or negative`);
    }
  }
};

export const throwIfInvalidWomensHealth = (womensHealth?: WomensHealth | null): void => {
  throwIfInvalidMenopausalOption(womensHealth?.menopausal);
  throwIfInvalidPathologyObject(womensHealth?.pathology);
};

/** Returns a record with all fields. Missing answers are null. */
export const normalizeWomensHealth = (womensHealth?: WomensHealth | null) => {
  const { pregnant, menopausal, pathology } = womensHealth ?? {};
  // Keeps false apart from null: false is an answer, null means that none was given.
  return {
    pregnant: pregnant == null ? null : Boolean(pregnant),
    menopausal: isEmpty(menopausal) ? null : menopausal,
    pathology: {
      answered: pathology?.answered ?? null,
      er: pathology?.er ?? null,
      pr: pathology?.pr ?? null,
      her2: pathology?.her2 ?? null,
    },
  } satisfies WomensHealth;
};

export const normalizeAndValidateWomensHealth = (womensHealth?: WomensHealth | null) => {
  throwIfInvalidWomensHealth(womensHealth);
  return normalizeWomensHealth(womensHealth);
};
