/*
 * Loads the option lists and settings that an app needs for its profile questions, and the article
 * categories. Base data goes through `corePost`, whereas the categories use the plain `post`
 * helper with a full URL and headers set by hand.
 */
import type { ChoiceName, Image } from '../../model';
import type { PlatformOrigin } from '../../platform';
import { corePost, post } from '../../request';

/** Entry of an option list. */
export interface ProfileOption {
  code: string;
  text: string;
  displayOrder?: number;
  numberOfUsers?: number;
  imageUrl?: string;
  subtext?: string;
}

export interface AvatarOption extends ProfileOption {
  image: Pick<Image, 'url'>;
}

/**
 * Each name added here also becomes an optional list in `BaseData`.
 */
export type OptionListName =
  | ChoiceName
  | 'countries'
  | 'feedPostPrompts'
  | 'genders'
  | 'reportUserReasons';

/** Options for the profile questions, and some app settings. */
export interface BaseData extends Partial<Record<OptionListName, ProfileOption[]>> {
  /**
   * Kept apart from the named lists because each entry must also have an image.
   */
  avatars?: AvatarOption[];
  allowAds?: boolean;
  inactivityWarnPeriodOne?: number;
  inactivityWarnPeriodTwo?: number;
  learnMoreCopy?: string;
  learnMoreUrl?: string;
  sponsoredByCopy?: string;
}

/**
 * Callers on a phone must pass `NATIVE`, otherwise the request says `WEB`.
 */
export async function getBaseData(
  appName: string,
  requestOrigin: PlatformOrigin = 'WEB',
): Promise<BaseData> {
  return corePost('/shared/getBaseData', { requestOrigin }, appName);
}

export interface ArticleCategory {
  _id: string;
  code: string;
  text: string;
  displayOrder?: number;
  /** One flag per app, such as `enabledInVdr`. */
  [enabledIn: `enabledIn${string}`]: boolean | undefined;
}

export interface ArticleCategoryEntry {
  articleCategory: ArticleCategory;
  articleListUrl: string;
}

/** Sent without the member's token, because the data is public. */
export async function getArticleCategoriesForApp(
  baseUrl: string,
  appName: string,
): Promise<ArticleCategoryEntry[]> {
  return post(`${baseUrl}/shared/getArticleCategoriesForApp`, undefined, {
    'Content-Type': 'application/json',
    'app-name': appName,
  });
}
