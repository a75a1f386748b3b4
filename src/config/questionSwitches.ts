import { constants } from '@/resources/constants';
import { QVConfig } from './QVConfig';

/** Two questions don't apply to men. */
export const switchQuestionsByGender = (genderCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_PREGNANT_NOW, constants.SCREEN_PATHOLOGY_2],
    genderCode !== constants.MALE_GENDER_CODE,
  );

/** The status of the treatment is not asked for at stage IV. */
export const switchQuestionsByStage = (diseaseTypeCode: string): void =>
  QVConfig.updateProfileScreensStatus(
    [constants.SCREEN_TREATMENT],
    diseaseTypeCode !== constants.DISEASE_TYPE_STAGE_IV_CODE,
  );
