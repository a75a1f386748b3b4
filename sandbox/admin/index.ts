import type { Sandbox } from '../sandbox';
import { coreErrorBody, jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { articles, podcasts } from '../world/articles';
import { find } from './query';

const postEndpoints: Endpoints<Call> = {
  '/podcasts/adv': ({ body }) => find(podcasts, body),
  '/articles/adv': ({ body }) => find(articles, body),
  '/contentSafety/analyze/content': () => undefined,
  '/userTestimonials/list': ({ body }) => find(testimonials, body),
};

const testimonials = [
  'I wrote my first post at four in the morning. By five, three women had answered.',
  'Nobody here tells me to stay positive. They ask how the scan went.',
].map((text, index) => ({ _id: `testimonial-${index + 1}`, text, enabledInVdr: true }));

const getEndpoints: Endpoints<Call> = {
  '/featureFlags': () => ({
    items: [
      {
        _id: 'vdr',
        appName: 'vdr',
        loginViewEnabled: true,
        loginQuorvaneEnabled: true,
        registrationViewEnabled: true,
        resetPasswordViewEnabled: true,
        maintenanceModeEnabled: false,
      },
    ],
  }),

  '/chatGroups/public/': ({ world }) =>
    world.groups.map(({ id, title, subtitle }) => ({ _id: id, code: id, title, subtitle })),
};

/** The editorial team's service, as far as the app uses it: without a token. */
export function adminService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, coreErrorBody);
  add(postEndpoints, (call) => call);
  add(getEndpoints, (call) => call, 'GET');
  return service;
}
