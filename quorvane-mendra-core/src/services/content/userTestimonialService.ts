import { adminPost, getEnabledInFilter, type ListAnswer } from '../../request';
import { reported } from '../../request/reportFailure';

export async function getUserTestimonialsForApp(appName: string): Promise<ListAnswer<unknown>> {
  return reported(
    'getUserTestimonialsForApp',
    adminPost('/userTestimonials/list', { filters: [getEnabledInFilter(appName)] }),
  );
}
