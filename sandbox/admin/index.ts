import type { Sandbox } from '../sandbox';
import { coreErrorBody, jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { articles, podcasts } from '../world/articles';
import { find } from './query';

const endpoints: Endpoints<Call> = {
  '/podcasts/adv': ({ body }) => find(podcasts, body),
  '/articles/adv': ({ body }) => find(articles, body),
  '/contentSafety/analyze/content': () => undefined,
};

const publicGroups: Endpoints<Call> = {
  '/chatGroups/public/': ({ world }) =>
    world.groups.map(({ id, title, subtitle }) => ({ _id: id, code: id, title, subtitle })),
};

/** What the app asks of the service that the team works with. It holds no token for it. */
export function adminService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, coreErrorBody);
  add(endpoints, (call) => call);
  add(publicGroups, (call) => call, 'GET');
  return service;
}
