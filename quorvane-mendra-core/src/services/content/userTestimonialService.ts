/*
 * Loads the testimonials enabled for an app, passing the request's promise through
 * `withErrorReporting` under the function's own name.
 */
import { adminPost, getEnabledInFilter, type ListAnswer } from '../../request';
import { withErrorReporting } from '../../request/reportFailure';

export async function getUserTestimonialsForApp(appName: string): Promise<ListAnswer<unknown>> {
  return withErrorReporting(
    'getUserTestimonialsForApp',
    adminPost('/userTestimonials/list', { filters: [getEnabledInFilter(appName)] }),
  );
}
