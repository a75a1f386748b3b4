/*
 * Registers the HTTP routes that read, write and follow feeds. Reads share one path: check access,
 * drop activities of hidden members, cut a page, then turn ids into records, either plain or
 * enriched. Writes are limited to feeds that carry the caller's own id and go through `FeedStore`,
 * while reads look directly at its `state`. Reading a notification feed can also write, since it
 * may mark groups as seen or read.
 */
import { randomUUID } from 'node:crypto';
import { groupsIn, isAggregated } from '../store/aggregate';
import { idsIn, timeOf } from '../store/contents';
import { activityRecord, type Enrichment } from '../store/enrich';
import { HttpError } from '../../service/httpError';
import { getBlockedMemberIds, getExcludedMemberIds } from '../../world/excludedMembers';
import type { Activity, JsonObject } from '../store/state';
import { removeTeamFields } from '../store/removeTeamFields';
import { now, toPlausibleTime, toFeedTime } from '../store/time';
import {
  respond,
  bodyOf,
  requireReadAccess,
  getTargetFeeds,
  requireText,
  type Call,
  type FeedsApp,
  type FeedsSandbox,
} from './call';
import { sortByPopularity, homeTimeline } from './homeFeed';
import { getNextUrl, pageOf, type Query } from './paging';

const getEnrichment = (call: Call, excluded: ReadonlySet<string>): Enrichment => {
  // Only the exact text "true" turns an option on; "1" doesn't. Where two names are given, either
  // is enough.
  const isEnabled = (...names: string[]) => names.some((name) => call.req.query(name) === 'true');
  return {
    viewer: call.var.member,
    excluded,
    own: isEnabled('withOwnReactions', 'ownReactions'),
    recent: isEnabled('withRecentReactions'),
    counts: isEnabled('withReactionCounts'),
    ownChildren: isEnabled('withOwnChildren', 'with_own_children'),
  };
};

/**
 * Parses `mark_seen` or `mark_read`: which notification groups to mark. "true" means all, a list of ids only those, and
 * "false" or nothing means none.
 */
const parseMarks = (value: string | undefined): string[] | 'all' =>
  value === 'true' ? 'all' : value === undefined || value === 'false' ? [] : value.split(',');

export function addFeedRoutes(app: FeedsApp, sandbox: FeedsSandbox) {
  const store = sandbox.feeds;
  // Reads `sandbox.world` on each call, because the world is replaced on reset and a captured one
  // would go stale.
  const getExcluded = (call: Call) => getExcludedMemberIds(sandbox.world, call.var.member);
  /** Returns a filter for the activities that the caller can see. */
  const createVisibilityFilter =
    (call: Call, excluded = getExcluded(call)) =>
    (id: string) =>
      !excluded.has(store.state.activities[id]?.actor.slice(3) ?? ''); // without "SU:"
  const getFeed = (call: Call) => `${call.req.param('group')}:${call.req.param('id')}`;
  // Compares only the id in the path, so it accepts any group of feed that carries the caller's
  // id.
  const requireOwnFeed = (call: Call) => {
    if (call.req.param('id') !== call.var.member) {
      throw new HttpError(403, `You may not change ${getFeed(call)}`);
    }
  };

  // Ids without an activity are skipped, so there can be fewer records than ids.
  const toRecords = (ids: string[], enrich: (activity: Activity) => JsonObject): JsonObject[] =>
    ids.flatMap((id) => {
      const activity = store.state.activities[id];
      return activity ? [enrich(activity)] : [];
    });

  // `enrich` is the only difference between the plain and the enriched route. Access is checked
  // before anything is collected.
  const readFeed = (call: Call, enrich: (activity: Activity) => JsonObject) => {
    const { state } = store;
    const feed = getFeed(call);
    const query: Query = call.req.query();
    requireReadAccess(call.var.member, feed);
    const isShown = createVisibilityFilter(call);
    const pagingOptions = { path: call.req.path, timeOf: (id: string) => timeOf(state, id) };

    if (!isAggregated(feed)) {
      const newest = idsIn(state, feed).filter(isShown);
      // An order by popularity doesn't follow time, so its pages are cut by offset even if the
      // query has none.
      const isByPopularity = query.ranking === 'popular';
      const { ids, next } = pageOf(
        isByPopularity ? sortByPopularity(state, newest) : newest,
        query,
        {
          ...pagingOptions,
          byOffset: isByPopularity || Boolean(query.offset),
        },
      );
      return respond(call, { results: toRecords(ids, enrich), next });
    }

    // Read before `store.mark` below, so that the response still shows new notifications as unseen and unread.
    const groups = new Map(groupsIn(state, feed, isShown).map((group) => [group.id, group]));
    // Kept for the counts at the end, which cover the whole feed and not just the page: with 30
    // groups, 3 of them unseen, a page of 10 still reports `unseen: 3`.
    const allGroups = [...groups.values()];
    const { ids, next } = pageOf([...groups.keys()], query, {
      ...pagingOptions,
      // Has to replace the `timeOf` of `pagingOptions`, which looks up activities, whereas the ids
      // here are those of groups.
      timeOf: (id) => groups.get(id)?.updated_at,
      byOffset: Boolean(query.offset),
    });
    const results = ids.flatMap((id) => {
      const group = groups.get(id);
      if (!group) return [];
      const activities = group.activities.map(enrich);
      return [{ ...group, group: group.id, activity_count: activities.length, activities }];
    });
    // Other aggregated feeds ignore the marks.
    if (feed.startsWith('notification:')) {
      store.mark(feed, 'seen', parseMarks(query.mark_seen));
      store.mark(feed, 'read', parseMarks(query.mark_read));
    }
    return respond(call, {
      results,
      next,
      unseen: allGroups.filter((group) => !group.is_seen).length,
      unread: allGroups.filter((group) => !group.is_read).length,
    });
  };

  app.get('/enrich/feed/:group/:id/', (call) => {
    const enrichment = getEnrichment(call, getExcluded(call));
    return readFeed(call, (activity) => activityRecord(store.state, activity, enrichment));
  });
  app.get('/feed/:group/:id/', (call) => readFeed(call, (activity) => activity));

  app.get('/enrich/personalization/feed/', (call) => {
    const { state } = store;
    const query: Query = call.req.query();
    const offset = Number(query.offset) || 0;
    // A limit that is missing, 0 or not a number becomes 25, and 500 becomes 100. In the same way,
    // an unusable offset becomes 0.
    const limit = Math.min(Number(query.limit) || 25, 100);
    const timeline = homeTimeline(state, call.var.member, query.sort, createVisibilityFilter(call));
    // Reaction counts are always included here, whatever the query says, because `counts` comes
    // after the spread.
    const enrichment = { ...getEnrichment(call, getExcluded(call)), counts: true };
    // The timeline mixes post ids, which still have to be turned into records, with finished
    // items, which pass through unchanged.
    const results = timeline
      .slice(offset, offset + limit)
      .flatMap((item) =>
        typeof item === 'string'
          ? toRecords([item], (post) => activityRecord(state, post, enrichment))
          : [item],
      );
    // With 60 items and a limit of 25, offset 25 leads to a next page at 50. From there 75 is past
    // the end, so `next` is empty.
    const next =
      offset + limit < timeline.length
        ? getNextUrl(call.req.path, query, { limit, offset: offset + limit })
        : '';
    return respond(call, { results, next, offset, limit });
  });

  /** Returns the ids of the requested activities. Clients name them by id, or by foreign id and time. */
  const getRequestedIds = (call: Call): string[] => {
    const { ids = '', foreign_ids: foreignIds, timestamps = '' } = call.req.query();
    if (foreignIds === undefined) return ids.split(',');
    // Foreign ids and times are paired by position: "a,b" with "t1,t2" asks for a at t1 and b at
    // t2. The pairs are compared as text, so the times need the form that activities store.
    const times = timestamps.split(',').map(toFeedTime);
    const wanted = new Set(foreignIds.split(',').map((id, index) => `${id} ${times[index]}`));
    // The results follow the order of the store, not that of the request.
    return Object.values(store.state.activities)
      .filter(({ foreign_id: id, time }) => wanted.has(`${id} ${time}`))
      .map(({ id }) => id);
  };
  /** Includes posts whose author the caller has hidden: hidden members are left out only of feeds. */
  const readActivities = (call: Call, enrich: (activity: Activity) => JsonObject) => {
    const isShown = createVisibilityFilter(
      call,
      getBlockedMemberIds(sandbox.world, call.var.member),
    );
    return respond(call, {
      results: toRecords(getRequestedIds(call).filter(isShown), enrich),
      next: '',
    });
  };
  app.get('/enrich/activities/', (call) => {
    // Posts are filtered by blocks alone, but the enrichment still gets the full set of excluded
    // members.
    const enrichment = getEnrichment(call, getExcluded(call));
    return readActivities(call, (activity) => activityRecord(store.state, activity, enrichment));
  });
  app.get('/activities/', (call) => readActivities(call, (activity) => activity));

  app.post('/feed/:group/:id/', async (call) => {
    requireOwnFeed(call);
    const { member } = call.var;
    const body = await bodyOf(call);
    const { actor = `SU:${member}`, object, time } = body;
    if (actor !== `SU:${member}`) throw new HttpError(403, 'You may only post as yourself');
    if (object === undefined) throw new HttpError(400, '"object" is required');
    // The order matters: fields set after the spread override those of the body, so a client can't
    // choose the id of its activity.
    const newActivity: Activity = {
      ...removeTeamFields(body, store.permissionsOf(member)),
      id: randomUUID(),
      foreign_id: typeof body.foreign_id === 'string' ? body.foreign_id : '',
      time: typeof time === 'string' ? toPlausibleTime(time) : now(),
      actor,
      verb: requireText(body, 'verb'),
      object,
    };
    delete newActivity.reaction; // only set on activities that a reaction creates
    // Throws if one of the feeds in `to` isn't allowed, before `putActivity` runs, so a refused
    // request stores nothing.
    const feeds = [getFeed(call), ...getTargetFeeds(body, 'to', member)];
    return respond(call, store.putActivity(feeds, newActivity), 201);
  });

  app.delete('/feed/:group/:id/:activity/', (call) => {
    requireOwnFeed(call);
    const { activities, feeds } = store.state;
    const feed = getFeed(call);
    const requestedId = call.req.param('activity');
    const byForeignId = call.req.query('foreign_id') === '1';
    // `filter` makes a new list, so removing activities in the loop below can't disturb it. With
    // `foreign_id=1` several activities can match. If none does, the response is the same.
    const ids = (feeds[feed] ?? []).filter((id) =>
      byForeignId ? activities[id]?.foreign_id === requestedId : id === requestedId,
    );
    for (const id of ids) {
      // Removing a post from its author's feed deletes it. From other feeds, only the copy there is removed.
      if (feed === `user_private:${call.var.member}`) store.removeActivity(id);
      else store.removeFromFeeds([id], feed);
    }
    return respond(call, { removed: requestedId });
  });

  app.post('/activity/', async (call) => {
    const { changes } = await bodyOf(call);
    if (!Array.isArray(changes)) throw new HttpError(400, '"changes" must be a list');
    // The caller's id goes along with each change, so that the store can tell whose activities may
    // be changed.
    return respond(call, {
      activities: changes.map((change) => store.changeOwnActivity(call.var.member, change)),
    });
  });

  app.post('/feed/:group/:id/following/', async (call) => {
    requireOwnFeed(call);
    const target = requireText(await bodyOf(call), 'target');
    // Without this check, a member could follow a personal feed of someone else that they may not
    // read.
    requireReadAccess(call.var.member, target);
    store.follow(getFeed(call), target);
    return respond(call, {}, 201);
  });
  app.delete('/feed/:group/:id/following/:target/', (call) => {
    // The target needs no check here, as only the caller's own feed stops following it.
    requireOwnFeed(call);
    store.unfollow(getFeed(call), call.req.param('target'));
    return respond(call, {});
  });
}
