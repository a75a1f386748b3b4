import type { Sandbox } from '../sandbox';
import { coreErrorBody, jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { articles, podcasts } from '../world/articles';
import { queryRecords } from './query';

const postEndpoints: Endpoints<Call> = {
  '/podcasts/adv': ({ body }) => queryRecords(podcasts, body),
  '/articles/adv': ({ body }) => queryRecords(articles, body),
  /** The app sends each chat message here for moderation and ignores the response. */
  '/contentSafety/analyze/content': () => undefined,
  '/userTestimonials/list': ({ body }) => queryRecords(testimonials, body),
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

/** The service for editorial content. Contains only the endpoints that the app uses, none of which needs a token. */
export function adminService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, coreErrorBody);
  add(postEndpoints, (call) => call);
  add(getEndpoints, (call) => call, 'GET');
  return service;
}
