/*
 * Lists an app's podcasts by querying for a category whose code is derived from the app name.
 */
import type { CodeText, Image } from '../../model';
import { adminPost, FilterType, type ListAnswer } from '../../request';

export interface Podcast {
  _id: string;
  title: string;
  description?: string;
  image?: Pick<Image, 'url'> | null;
  audioFile?: Pick<Image, 'url'> | null;
  hours?: number;
  minutes?: number;
  seconds?: number;
  lastUpdated?: string;
  category?: Pick<CodeText, 'code' | 'text'> | null;
  author?: Pick<CodeText, 'code' | 'text'> | null;
  showOnWeb?: boolean;
  gated?: boolean;
}

export async function getPodcasts(appName: string): Promise<ListAnswer<Podcast>> {
  // For the app name `abc`, the filter matches the category code `podcasts-abc`. The name is
  // inserted unchanged, so its case matters to the value sent. Entries are requested in ascending
  // `displayOrder`.
  return adminPost('/podcasts/adv', {
    filters: [{ field: 'category.code', value: `podcasts-${appName}`, type: FilterType.EQUAL }],
    sort: { field: 'displayOrder', ascending: true },
  });
}
