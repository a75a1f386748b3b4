import { timeOf } from '../store/contents';
import { reactionRecord, type Enrichment } from '../store/enrich';
import { HttpError } from '../../service/httpError';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import { removeTeamFields } from '../store/removeTeamFields';
import { isData, type FeedsState, type Reaction } from '../store/state';
import {
  respond,
  bodyOf,
  getTargetFeeds,
  getDataField,
  requireText,
  type Call,
  type FeedsApp,
  type FeedsSandbox,
} from './call';
import { pageOf } from './paging';

function getReactionIds(
  state: FeedsState,
  idField: string,
  id: string,
  kind: string | undefined,
): string[] {
  if (idField === 'user_id') {
    return Object.values(state.reactions)
      .filter((reaction) => reaction.user_id === id && (!kind || reaction.kind === kind))
      .map((reaction) => reaction.id);
  }
  const kinds = state.reactionsOn[id];
  return (kind ? kinds?.[kind] : Object.values(kinds ?? {}).flat()) ?? [];
}

export function addReactionRoutes(app: FeedsApp, sandbox: FeedsSandbox) {
  const store = sandbox.feeds;
  const requireOwnReaction = (call: Call): Reaction => {
    const reaction = store.getReaction(call.req.param('id') ?? '');
    if (reaction.user_id !== call.var.member) {
      throw new HttpError(403, 'This is the reaction of another member');
    }
    return reaction;
  };

  app.post('/reaction/', async (call) => {
    const { member } = call.var;
    const body = await bodyOf(call);
    const { id, user_id: userId = member, parent, target_feeds_extra_data: extra = {} } = body;
    if (userId !== member) throw new HttpError(400, '"user_id" is not yours');
    if (!isData(extra)) throw new HttpError(400, '"target_feeds_extra_data" must be an object');
    const permissions = store.permissionsOf(member);
    const reaction = store.putReaction({
      kind: requireText(body, 'kind'),
      by: member,
      on:
        typeof parent === 'string' && parent !== ''
          ? { reaction: parent }
          : { activity: requireText(body, 'activity_id') },
      data: removeTeamFields(getDataField(body), permissions),
      targetFeeds: getTargetFeeds(body, 'target_feeds', member),
      targetFeedsExtraData: removeTeamFields(extra, permissions),
      ...(typeof id === 'string' && { id }),
    });
    return respond(call, reactionRecord(store.state, reaction), 201);
  });

  app.get('/reaction/:id/', (call) =>
    respond(call, reactionRecord(store.state, store.getReaction(call.req.param('id')))),
  );

  app.put('/reaction/:id/', async (call) => {
    const { id } = requireOwnReaction(call);
    const data = removeTeamFields(
      getDataField(await bodyOf(call)),
      store.permissionsOf(call.var.member),
    );
    return respond(call, reactionRecord(store.state, store.changeReaction(id, data)));
  });

  app.delete('/reaction/:id/', (call) => {
    store.removeReaction(requireOwnReaction(call).id);
    return respond(call, {});
  });

  const listReactions = (call: Call) => {
    const { state } = store;
    const { by = '', id = '', kind } = call.req.param();
    const getReactionTime = (reaction: string) => timeOf(state, reaction);
    const excluded = getExcludedMemberIds(sandbox.world, call.var.member);
    const newestFirst = getReactionIds(state, by, id, kind)
      .filter((reaction) => !excluded.has(state.reactions[reaction]?.user_id ?? ''))
      .toSorted((a, b) => ((getReactionTime(a) ?? '') < (getReactionTime(b) ?? '') ? 1 : -1));
    const { ids, next, isTowardsNewer } = pageOf(newestFirst, call.req.query(), {
      path: call.req.path,
      timeOf: getReactionTime,
      limit: 10,
      maxLimit: kind ? 100 : 25,
    });
    const enrichment: Enrichment = {
      viewer: call.var.member,
      excluded,
      ownChildren: ['with_own_children', 'withOwnChildren'].some(
        (name) => call.req.query(name) === 'true',
      ),
    };
    return respond(call, {
      // Like the real service, returns pages of newer reactions (`id_gt`, `id_gte`) oldest first.
      results: (isTowardsNewer ? ids.toReversed() : ids).map((id) =>
        reactionRecord(state, store.getReaction(id), enrichment),
      ),
      next,
    });
  };
  app.get('/reaction/:by{activity_id|reaction_id|user_id}/:id/', listReactions);
  app.get('/reaction/:by{activity_id|reaction_id|user_id}/:id/:kind/', listReactions);
}
