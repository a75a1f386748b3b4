/*
 * Serves two tables of endpoints through one JSON service. Calls to the member endpoints first
 * pass `requireSignedIn`, which gets the token from the `oauth-access-token` header and supplies
 * `me`; public endpoints receive the call unchanged. The mention endpoints share `world.mentions`:
 * one lists a member's entries page by page, and the other two change their status in place, so
 * the next listing shows it.
 */
import { convertPodcastToStreamFormat } from 'quorvane-mendra-core';
import { requireSignedIn } from '../core/account/session';
import type { MemberCall } from '../core/account/session';
import { articleCarousels } from '../feeds/store/articles';
import type { Sandbox } from '../sandbox';
import { seed } from '../seed';
import { jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { HttpError } from '../service/httpError';
import { podcasts } from '../world/articles';
import type { Mention, World } from '../world/types';
import { getExcludedMemberIds } from '../world/excludedMembers';

function mentionRecord(world: World, { mentioned, ...mention }: Mention) {
  // The mentioner's account may be gone, in which case name and picture are blank.
  const mentioner = world.members[mention.mentioner]?.profile;
  return {
    ...mention,
    dateMentioned: mentioned,
    mentionerDisplayName: mentioner?.username ?? '',
    mentionerProfilePic: mentioner?.photos[0] ?? '',
  };
}

const memberEndpoints: Endpoints<MemberCall> = {
  '/myMentions': ({ world, me, body }) => {
    const excluded = getExcludedMemberIds(world, me.id);
    // `filter` and `toReversed` both return new arrays, so the stored order stays as it is while
    // the page starts with the entries added last.
    const mentions = world.mentions
      .filter(({ mentionee, mentioner }) => mentionee === me.id && !excluded.has(mentioner))
      .toReversed();
    // The page token is simply an offset into the filtered list. With 45 mentions and the default
    // size, the pages start at 0, 20 and 40, and the tokens returned are "20", "40" and an empty
    // one, which ends the list. A missing or non-numeric token starts at 0.
    const start = Number(body.text('pageToken')) || 0;
    const end = start + (body.number('pageSize') ?? 20);
    return {
      data: {
        mentionData: mentions.slice(start, end).map((mention) => mentionRecord(world, mention)),
        pageToken: end < mentions.length ? String(end) : '',
        unreadMentionCount: mentions.filter(({ status }) => status === 'unread').length,
      },
    };
  },

  '/updateMentionStatus': ({ world, me, body }) => {
    // Comparing `mentionee` as well keeps members from changing the status of each other's
    // mentions.
    const mention = world.mentions.find(
      ({ mentionee, messageId }) => mentionee === me.id && messageId === body.text('messageId'),
    );
    if (!mention) throw new HttpError(404, 'There is no such mention.');
    // Any status other than "read" marks the mention as unread.
    mention.status = body.text('status') === 'read' ? 'read' : 'unread';
  },

  '/updateAllMentionStatus': ({ world, me }) => {
    // This includes mentions by excluded members, which `/myMentions` leaves out of both its list
    // and its unread count.
    for (const mention of world.mentions) if (mention.mentionee === me.id) mention.status = 'read';
  },

  '/discoveryFeed': () => ({
    data: {
      discoveries: [
        ...articleCarousels(seed).map((carousel) => ({
          categoryCode: carousel.content_type,
          articles: carousel.recommended_articles,
        })),
        { categoryCode: 'podcasts', articles: podcasts.map(convertPodcastToStreamFormat) },
      ],
    },
  }),
};

const publicEndpoints: Endpoints<Call> = {
  '/caregiverEmail': ({ sandbox, body }) => {
    const email = body.text('email');
    if (!email.includes('@')) throw new HttpError(400, 'Please enter a valid email address.');
    sandbox.send(email, 'Thank you for being there for somebody. We will write to you soon.');
  },
};

/** The previous back end, which the app still uses for some requests. It has its own headers and error format. */
export function legacyService(sandbox: Sandbox) {
  const { service, add } = jsonService(sandbox, ({ status, message, code, title = '' }) => ({
    status,
    code,
    message,
    title,
  }));
  // The order of the fields in an error doesn't matter, but each member endpoint relies on this
  // step having thrown if nobody is signed in.
  add(memberEndpoints, (call) => requireSignedIn(call, call.header('oauth-access-token') ?? ''));
  add(publicEndpoints, (call) => call);
  return service;
}
