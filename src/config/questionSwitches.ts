import { constants } from '@/resources/constants';
import { QVConfig } from './QVConfig';

/** Disables the questions about pregnancy and menopause for men, and enables them for everyone else. */
export const switchQuestionsByGender = (genderCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_PREGNANT_NOW, constants.SCREEN_PATHOLOGY_2],
    genderCode !== constants.MALE_GENDER_CODE,
  );

/** Disables the question about treatment for members at stage IV, and enables it for everyone else. */
export const switchQuestionsByStage = (diseaseTypeCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_TREATMENT],
    diseaseTypeCode !== constants.DISEASE_TYPE_STAGE_IV_CODE,
  );
