import { randomUUID } from 'node:crypto';
import { groupsIn, isAggregated } from '../store/aggregate';
import { idsIn, timeOf } from '../store/contents';
import { activityRecord, type Enrichment } from '../store/enrich';
import { Refusal } from '../../service/refusal';
import { partedFrom, unseenBy } from '../../world/unseen';
import type { Activity, Data } from '../store/state';
import { ownWords } from '../store/ownWords';
import { now, timeWritten, toFeedTime } from '../store/time';
import {
  answer,
  bodyOf,
  checkRead,
  copiesIn,
  required,
  type Call,
  type FeedsApp,
  type FeedsHost,
} from './call';
import { byPopularity, homeTimeline } from './homeFeed';
import { nextAddress, pageOf, type Query } from './paging';

const enrichmentOf = (call: Call, unseen: ReadonlySet<string>): Enrichment => {
  const on = (...names: string[]) => names.some((name) => call.req.query(name) === 'true');
  return {
    viewer: call.var.member,
    unseen,
    own: on('withOwnReactions', 'ownReactions'),
    recent: on('withRecentReactions'),
    counts: on('withReactionCounts'),
    ownChildren: on('withOwnChildren', 'with_own_children'),
  };
};

/** "true" means all groups, a list of ids just those; "false" and nothing mean none. */
const marked = (value: string | undefined): string[] | 'all' =>
  value === 'true' ? 'all' : value === undefined || value === 'false' ? [] : value.split(',');

export function addFeedRoutes(app: FeedsApp, host: FeedsHost) {
  const store = host.feeds;
  const unseenIn = (call: Call) => unseenBy(host.world, call.var.member);
  /** Whether the reader gets to see an activity. */
  const shownTo =
    (call: Call, unseen = unseenIn(call)) =>
    (id: string) =>
      !unseen.has(store.state.activities[id]?.actor.slice(3) ?? '');
  const feedOf = (call: Call) => `${call.req.param('group')}:${call.req.param('id')}`;
  const checkOwn = (call: Call) => {
    if (call.req.param('id') !== call.var.member) {
      throw new Refusal(403, `You may not change ${feedOf(call)}`);
    }
  };

  const recordsOf = (ids: string[], enrich: (activity: Activity) => Data): Data[] =>
    ids.flatMap((id) => {
      const activity = store.state.activities[id];
      return activity ? [enrich(activity)] : [];
    });

  const readFeed = (call: Call, enrich: (activity: Activity) => Data) => {
    const { state } = store;
    const feed = feedOf(call);
    const query: Query = call.req.query();
    checkRead(call.var.member, feed);
    const isShown = shownTo(call);
    const common = { path: call.req.path, timeOf: (id: string) => timeOf(state, id) };

    if (!isAggregated(feed)) {
      const newest = idsIn(state, feed).filter(isShown);
      const popular = query.ranking === 'popular';
      const { ids, next } = pageOf(popular ? byPopularity(state, newest) : newest, query, {
        ...common,
        byOffset: popular || Boolean(query.offset),
      });
      return answer(call, { results: recordsOf(ids, enrich), next });
    }

    // The answer tells how things stood before this read marked them.
    const groups = new Map(groupsIn(state, feed, isShown).map((group) => [group.id, group]));
    const all = [...groups.values()];
    const { ids, next } = pageOf([...groups.keys()], query, {
      ...common,
      timeOf: (id) => groups.get(id)?.updated_at,
      byOffset: Boolean(query.offset),
    });
    const results = ids.flatMap((id) => {
      const group = groups.get(id);
      if (!group) return [];
      const activities = group.activities.map(enrich);
      return [{ ...group, group: group.id, activity_count: activities.length, activities }];
    });
    if (feed.startsWith('notification:')) {
      store.mark(feed, 'seen', marked(query.mark_seen));
      store.mark(feed, 'read', marked(query.mark_read));
    }
    return answer(call, {
      results,
      next,
      unseen: all.filter((group) => !group.is_seen).length,
      unread: all.filter((group) => !group.is_read).length,
    });
  };

  app.get('/enrich/feed/:group/:id/', (call) => {
    const wanted = enrichmentOf(call, unseenIn(call));
    return readFeed(call, (activity) => activityRecord(store.state, activity, wanted));
  });
  app.get('/feed/:group/:id/', (call) => readFeed(call, (activity) => activity));

  app.get('/enrich/personalization/feed/', (call) => {
    const { state } = store;
    const query: Query = call.req.query();
    const offset = Number(query.offset) || 0;
    const limit = Math.min(Number(query.limit) || 25, 100);
    const timeline = homeTimeline(state, call.var.member, query.sort, shownTo(call));
    const wanted = { ...enrichmentOf(call, unseenIn(call)), counts: true };
    const results = timeline
      .slice(offset, offset + limit)
      .flatMap((item) =>
        typeof item === 'string'
          ? recordsOf([item], (post) => activityRecord(state, post, wanted))
          : [item],
      );
    const next =
      offset + limit < timeline.length
        ? nextAddress(call.req.path, query, { limit, offset: offset + limit })
        : '';
    return answer(call, { results, next, offset, limit });
  });

  /** Activities are asked for by their ids, or by what their writers gave them: a foreign id and a time. */
  const askedFor = (call: Call): string[] => {
    const { ids = '', foreign_ids: foreignIds, timestamps = '' } = call.req.query();
    if (foreignIds === undefined) return ids.split(',');
    const times = timestamps.split(',').map(toFeedTime);
    const wanted = new Set(foreignIds.split(',').map((id, place) => `${id} ${times[place]}`));
    return Object.values(store.state.activities)
      .filter(({ foreign_id: id, time }) => wanted.has(`${id} ${time}`))
      .map(({ id }) => id);
  };
  /** A post that is asked for by its name is there also for those who hide its author. */
  const readActivities = (call: Call, enrich: (activity: Activity) => Data) => {
    const isShown = shownTo(call, partedFrom(host.world, call.var.member));
    return answer(call, { results: recordsOf(askedFor(call).filter(isShown), enrich), next: '' });
  };
  app.get('/enrich/activities/', (call) => {
    const wanted = enrichmentOf(call, unseenIn(call));
    return readActivities(call, (activity) => activityRecord(store.state, activity, wanted));
  });
  app.get('/activities/', (call) => readActivities(call, (activity) => activity));

  app.post('/feed/:group/:id/', async (call) => {
    checkOwn(call);
    const { member } = call.var;
    const body = await bodyOf(call);
    const { actor = `SU:${member}`, object, time } = body;
    if (actor !== `SU:${member}`) throw new Refusal(403, 'You may only post as yourself');
    if (object === undefined) throw new Refusal(400, '"object" is required');
    const stored: Activity = {
      ...ownWords(body, store.permissionsOf(member)),
      id: randomUUID(),
      foreign_id: typeof body.foreign_id === 'string' ? body.foreign_id : '',
      time: typeof time === 'string' ? timeWritten(time) : now(),
      actor,
      verb: required(body, 'verb'),
      object,
    };
    delete stored.reaction; // only a reaction refers to one
    const feeds = [feedOf(call), ...copiesIn(body, 'to', member)];
    return answer(call, store.putActivity(feeds, stored), 201);
  });

  app.delete('/feed/:group/:id/:activity/', (call) => {
    checkOwn(call);
    const { activities, feeds } = store.state;
    const feed = feedOf(call);
    const given = call.req.param('activity');
    const byForeignId = call.req.query('foreign_id') === '1';
    const ids = (feeds[feed] ?? []).filter((id) =>
      byForeignId ? activities[id]?.foreign_id === given : id === given,
    );
    for (const id of ids) {
      // Where it was written it goes for good; elsewhere only the copy does.
      if (feed === `user_private:${call.var.member}`) store.removeActivity(id);
      else store.takeOut([id], feed);
    }
    return answer(call, { removed: given });
  });

  app.post('/activity/', async (call) => {
    const { changes } = await bodyOf(call);
    if (!Array.isArray(changes)) throw new Refusal(400, '"changes" must be a list');
    return answer(call, {
      activities: changes.map((change) => store.changeOwnActivity(call.var.member, change)),
    });
  });

  app.post('/feed/:group/:id/following/', async (call) => {
    checkOwn(call);
    const target = required(await bodyOf(call), 'target');
    checkRead(call.var.member, target);
    store.follow(feedOf(call), target);
    return answer(call, {}, 201);
  });
  app.delete('/feed/:group/:id/following/:target/', (call) => {
    checkOwn(call);
    store.unfollow(feedOf(call), call.req.param('target'));
    return answer(call, {});
  });
}
