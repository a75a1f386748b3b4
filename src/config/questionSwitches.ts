import { constants } from '@/resources/constants';
import { QVConfig } from './QVConfig';

/** Disables two questions for men, and enables them for everyone else. */
export const switchQuestionsByGender = (genderCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_PREGNANT_NOW, constants.SCREEN_PATHOLOGY_2],
    genderCode !== constants.MALE_GENDER_CODE,
  );

/** Disables the question about the treatment at stage IV, and enables it at all others. */
export const switchQuestionsByStage = (diseaseTypeCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_TREATMENT],
    diseaseTypeCode !== constants.DISEASE_TYPE_STAGE_IV_CODE,
  );
