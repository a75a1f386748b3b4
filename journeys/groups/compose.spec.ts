/*
 * Checks how posts and comments are written, sent, retried and kept as drafts. The tests work
 * through the app's own screens and then read the sandbox's feeds, so that what the member sees
 * and what was stored are both proved. Seeded posts, page scripts, faults and held requests have
 * to be in place before the step that depends on them. Fixed pauses stand where a late change must
 * be given the chance to happen, since an expectation that is already met passes at once.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  countRequests,
  choosePhoto,
  enterPhoneAbroad,
  follow,
  holdRequest,
  kitchen,
  labels,
  order,
  phoneAbroad,
  post,
  typeCode,
} from '../steps';
import { signIn } from '../signIn';

/**
 * Path on which the tests below break, hold and count the requests that save a comment.
 */
const reactionsPath = '/feeds/api/v1.0/reaction';

/** Visible text. Covered screens stay in the DOM. */
const visibleText = (page: Page, text: string) => page.getByText(text).filter({ visible: true });
/**
 * `exact` applies to names given as strings, so "Post" doesn't find a button with a longer name.
 * It has no effect on a pattern such as /^Posts/, which does its own matching.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
/**
 * Has no name to go by, so actions on it need exactly one visible text box: Playwright refuses to
 * act when there are two. A count of 0 therefore serves as the sign that the composer has closed.
 */
const field = (page: Page) => page.getByRole('textbox').filter({ visible: true });

/** Delays preparing each photo until `finishPhoto` is called. On a slow phone it takes seconds. */
const delayPhotos = (page: Page) =>
  page.addInitScript(() => {
    // Images inherit this method from EventTarget. Defining it on their own prototype shadows it
    // for images alone, and doing so in an init script puts it there before the app adds its
    // listeners.
    const { prototype } = HTMLImageElement;
    prototype.addEventListener = function listen(type: string, listener: EventListener) {
      // The source is examined when the event fires, not when the listener is added, because it
      // may be set in between. Images that aren't blobs get their event at once. The type isn't
      // examined, so the error of an unusable photo is held back just like the load of a good one.
      const onEvent = (event: Event) => {
        if (!this.src.startsWith('blob:')) listener.call(this, event);
        else window.addEventListener('photoReady', () => listener(event), { once: true });
      };
      // Registers through EventTarget's own method. Calling `this.addEventListener` here would run
      // the replacement again, without end.
      EventTarget.prototype.addEventListener.call(this, type, onEvent);
    };
  });
/**
 * Wakes the listeners that are waiting at this moment. The event isn't remembered, so a photo
 * whose own event fires later goes on waiting for another call.
 */
const finishPhoto = (page: Page) =>
  page.evaluate(() => window.dispatchEvent(new Event('photoReady')));

/**
 * Expects the text to be visible on the current screen. It returns once the thread has its heading
 * and an editable field, so that a caller can fill the field right away without hitting a screen
 * that is still opening.
 */
async function openThread(page: Page, text: string): Promise<void> {
  await visibleText(page, text).first().click();
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await expect(field(page)).toBeEditable();
}

test.describe('a post', () => {
  // No forum is chosen before the press on the post button. That press brings up the forums, and
  // picking one sends the post.
  test('is sent once, with its photo, to the forum chosen after writing', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toBeFocused();
    await choosePhoto(page);
    await expect(button(page, 'Remove photo')).toBeVisible();
    await field(page).fill('Soup for two https://example.org/');
    // The double click stands for an impatient member. Two presses must still end in a single
    // post, which the length check below proves.
    await button(page, labels.post).dblclick();
    await visibleText(page, kitchen.name).last().click();

    await expect(field(page)).toHaveCount(0);
    await expect(visibleText(page, 'Soup for two').first()).toBeInViewport(); // at home
    const posts = sandbox.feeds
      .getPostsOf('demo')
      .filter(({ object }) => object === 'Soup for two ');
    expect(posts).toHaveLength(1);
    expect(posts[0]).toMatchObject({
      to: ['group:kitchen-table'],
      feedName: kitchen.name,
      level: 0,
      attachments: {
        og: { title: 'Example Domain' },
        imagesWithData: [
          { url: expect.stringContaining('/files/feeds/'), width: expect.any(Number) },
        ],
      },
    });
  });

  test('has its buttons above a keyboard that covers the page, as on an iPhone', async ({
    page,
  }) => {
    // Replaces the browser's viewport object with a plain one whose height and offset the test can
    // change, as the real properties are read-only. It is still an EventTarget, so the app can
    // listen to it, and it must exist before the app loads.
    await page.addInitScript(() => {
      const view = { width: innerWidth, height: innerHeight, scale: 1, pageTop: 0 };
      Object.defineProperty(window, 'visualViewport', {
        value: Object.assign(new EventTarget(), view),
      });
    });
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    // Distance from the top of the page's viewport to the lower edge of the button. A button
    // without a box counts as 0.
    const bottomOf = async (name: string) => {
      const box = await button(page, name).boundingBox();
      return (box?.y ?? 0) + (box?.height ?? 0);
    };
    const before = await bottomOf('Add a photo');
    const covered = 300;
    // Acts out a keyboard that takes 300 pixels while the page has been pushed by 80. A button
    // whose lower edge was at 800 then belongs at 800 - 300 + 80 = 580. The values are changed
    // before the event, because listeners read them when it arrives.
    await page.evaluate((height) => {
      const view = window.visualViewport!;
      Object.assign(view, { height: innerHeight - height, pageTop: 80 });
      view.dispatchEvent(new Event('resize'));
    }, covered);
    // Polls, since the layout may follow the resize event with some delay.
    await expect.poll(() => bottomOf('Add a photo')).toBe(before - covered + 80);
    await field(page).fill('Soup');
    await button(page, 'Close').click();
    // The question about discarding has to clear the keyboard too, so its button must end above
    // the same limit.
    expect(await bottomOf('Discard')).toBeLessThan(before - covered + 80);
  });

  test('that can’t be sent is restored with its forum and photo until it is posted', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await choosePhoto(page);
    await field(page).fill('First words');
    await button(page, 'Choose a forum').click();
    await visibleText(page, kitchen.name).last().click();
    // The answer is held back, which leaves time to close the composer while the post is still
    // being sent. The failure arrives after `release`, when the member is already elsewhere, and
    // so the message has to name the forum.
    const release = await holdRequest(page, '/feeds/api/v1.0/feed/user_private', { status: 500 });
    await button(page, labels.post).click();
    await expect(field(page)).not.toBeEditable(); // sending
    await button(page, 'Close').click();
    await release();
    await expect(page.getByText('Your post in The kitchen table can’t be sent')).toBeVisible();
    await button(page, 'Cancel').click();

    // Cancelling the message gives up the attempt but not the post. Text, photo and forum must all
    // come back, and the next press sends them without choosing anything again.
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('First words');
    await expect(button(page, 'Remove photo')).toBeVisible();
    await expect(visibleText(page, kitchen.name)).toHaveCount(1);
    await button(page, labels.post).click();
    await expect(page.getByRole('tab', { name: 'Post', exact: true })).toBeVisible();
    // Matching against a list of one also checks the length, so a second copy left by the failed
    // attempt would be noticed.
    expect(
      sandbox.feeds.getPostsOf('demo').filter(({ object }) => object === 'First words'),
    ).toMatchObject([{ feedId: kitchen.id, attachments: { images: [expect.any(String)] } }]);
    // Once the post has been sent its draft must be gone, and a new composer starts empty.
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('');
  });

  test('waits until its author has verified their phone, and then offers the forums', async ({
    page,
  }) => {
    await signIn(page, 'sunny@example.com');
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await field(page).fill('Hello from Tulsa');
    // The same button leads to different things: to the verification for now, and to the list of
    // forums after the code has been entered. The text typed before has to outlast that detour.
    await button(page, 'Choose a forum').click();
    await button(page, 'Verify my profile').click();
    await enterPhoneAbroad(page);
    await typeCode(page, phoneAbroad.whole);
    await button(page, 'Choose a forum').click();
    await visibleText(page, kitchen.name).last().click();
    await button(page, labels.post).click();
    await expect(visibleText(page, 'Hello from Tulsa').first()).toBeVisible(); // at home
  });

  test('that was never sent is kept as a draft until its author discards it', async ({ page }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await choosePhoto(page);
    await field(page).fill('A hard day');
    await expect(button(page, 'Remove photo')).toBeVisible();
    // Going back closes the composer without asking, and the draft is expected to be there when it
    // is opened again.
    await page.goBack();
    await expect(field(page)).toHaveCount(0);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('A hard day');

    await field(page).fill('A long hard day');
    // The reload follows the typing without a pause, so the latest words must be kept by then, not
    // the ones from the first visit.
    await page.reload();
    await expect(field(page)).toHaveValue('A long hard day');
    await expect(button(page, 'Remove photo')).toBeVisible();
    // Closing asks first. "Cancel" returns to the untouched composer, and "Discard" drops the
    // draft.
    await button(page, 'Close').click();
    await button(page, 'Cancel').click();
    await expect(field(page)).toHaveValue('A long hard day');
    await button(page, 'Close').click();
    await button(page, 'Discard').click();
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toBeFocused();
    // The field is empty at first in any case, so the check would pass before a draft that is
    // restored late could appear. The pause gives such a draft time to show itself.
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
    await expect(button(page, 'Remove photo')).toHaveCount(0);
  });
});

test('changes to an old post survive a reload and an accidental Back', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await signIn(page);
  // Starts from the address of the member's posts, which loads the app anew. On the second call
  // the changed text can therefore not come from the memory of the page.
  const edit = async () => {
    await page.goto('/Tabs/MemberPostsList?userId=demo');
    const row = page.getByRole('article').filter({ hasText: 'Soup at six' });
    await row.getByRole('button', { name: 'More' }).click();
    await visibleText(page, 'Edit post').click();
  };
  await edit();
  await expect(field(page)).toHaveValue('Soup at six');
  await field(page).fill('Soup at seven');
  await page.reload();
  await expect(field(page)).toHaveValue('Soup at seven');
  await page.goBack();
  await edit();
  await expect(field(page)).toHaveValue('Soup at seven');
  await button(page, 'Save').click();
  await expect(field(page)).toHaveCount(0);
  // Both checks are needed: the new text must be stored, and it must have replaced the old one
  // instead of becoming a second post.
  const texts = sandbox.feeds.getPostsOf('demo').map(({ object }) => object);
  expect(texts).toContain('Soup at seven');
  expect(texts).not.toContain('Soup at six');
});

test('"Edit post" leaves an open composer as it is, and sending a post leaves what was opened over it', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  // The id of this post is used further down to open its thread above the composer.
  const { id } = sandbox.feeds.addPost({ by: 'kit', text: 'Who else is awake?', group: kitchen });
  // Reads the feed afresh on each call, which lets it be polled until the post has arrived.
  const getTexts = () => sandbox.feeds.getPostsOf('demo').map(({ object }) => object);
  await signIn(page);
  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await field(page).fill('A hard day');
  await button(page, 'Choose a forum').click();
  await visibleText(page, kitchen.name).last().click();

  // Opens the profile while the new post is still unsent, so the edit takes place above the open
  // composer.
  await follow(page, sandbox, 'profile/demo');
  await button(page, /^Posts/).click();
  await post(page, 'Soup at six').getByRole('button', { name: 'More' }).click();
  // A double tap must not open two editors. If it did, saving would close one of them and the
  // other would cover the list expected next.
  await visibleText(page, 'Edit post').dblclick();
  await expect(field(page)).toHaveValue('Soup at six');
  await field(page).fill('Soup at seven');
  await button(page, 'Save').click();
  await expect(post(page, 'Soup at seven')).toBeVisible();
  // Leaves the posts and then the profile, which uncovers the composer with the text it had before
  // the edit.
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await expect(field(page)).toHaveValue('A hard day');

  // Keeps the post on its way while the thread is opened and a comment begun, so that it is
  // finished under another screen.
  const release = await holdRequest(page, '/feeds/api/v1.0/feed/user_private');
  await button(page, labels.post).click();
  await follow(page, sandbox, `thread/${id}`);
  await expect(visibleText(page, 'All replies')).toBeVisible();
  await field(page).fill('I am');
  await release();
  await expect.poll(getTexts).toContain('A hard day');
  // Gives the finished post time to do harm, such as closing the thread, emptying its field or
  // taking the focus, before the checks below rule that out.
  await page.waitForTimeout(500);
  await expect(field(page)).toHaveValue('I am');
  await expect(field(page)).toBeFocused();
  await button(page, 'Back').click();
  await expect(page.getByRole('tab', { name: 'Post', exact: true })).toBeVisible(); // at home
  expect(getTexts()).toContain('Soup at seven');
});

test('"Create post" returns to the open composer of a new post, even if an edit is open above it', async ({
  page,
  services: { sandbox },
}) => {
  const { id } = sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  // The bookmark is the way back to the forum: from the drawer through the bookmarks to the
  // forum's "Create post", without going through the composers that are already open.
  sandbox.feeds.putReaction({ kind: 'bookmarkPost', by: 'demo', on: { activity: id } });
  await signIn(page);
  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await field(page).fill('A hard day');
  await follow(page, sandbox, 'profile/demo');
  await button(page, /^Posts/).click();
  await post(page, 'Soup at six').getByRole('button', { name: 'More' }).click();
  await visibleText(page, 'Edit post').click();
  await expect(field(page)).toHaveValue('Soup at six');

  await follow(page, sandbox, 'yourProfile'); // opens the drawer
  await page.getByRole('link', { name: 'Bookmarks', exact: true }).click();
  await button(page, kitchen.name).first().click();
  await button(page, 'Create post').click();
  // The text of the new post shows that the button returned to its composer, and not to the edit
  // of "Soup at six" opened later.
  await expect(field(page)).toHaveValue('A hard day');
  await button(page, 'Close').click();
  await button(page, 'Discard').click();
  await expect(page.getByRole('tab', { name: 'Post', exact: true })).toBeVisible(); // no other composer is open
});

test('a post or comment isn’t sent without its photo if the photo can’t be used', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'kit', text: 'Who else is awake?', group: kitchen });
  // Must come before signing in, as the script takes effect on pages loaded afterwards.
  await delayPhotos(page);
  await signIn(page);
  // Presses the post button while the photo is still being prepared and lets the preparation fail
  // after that. The text must stay in the field with nothing sent, because a question about a
  // picture makes little sense without it. The second press is the member's own decision to send
  // the text alone. What success looks like differs, so the callers check it: a comment empties
  // its field, a post closes its composer.
  const sendWithBadPhoto = async () => {
    await choosePhoto(page, { name: 'a.heic', mimeType: 'image/heic', buffer: Buffer.from('') });
    await field(page).fill('What is this rash?');
    await button(page, labels.post).click();
    await finishPhoto(page);
    await expect(page.getByText('There was a problem selecting this image.')).toBeVisible();
    await button(page, labels.ok).click();
    await page.waitForTimeout(1000); // an earlier tap would count as a double tap
    await expect(field(page)).toHaveValue('What is this rash?');
    await button(page, labels.post).click();
  };
  await openThread(page, 'Who else is awake?');
  await sendWithBadPhoto();
  await expect(field(page)).toHaveValue('');
  await button(page, 'Back').click();

  await page.getByRole('tab', { name: 'Post', exact: true }).click();
  await button(page, 'Choose a forum').click();
  await visibleText(page, kitchen.name).last().click();
  await sendWithBadPhoto();
  await expect(field(page)).toHaveCount(0);
});

test.describe('a comment', () => {
  const question = 'Who else is awake?';
  test.beforeEach(({ services: { sandbox } }) => {
    sandbox.feeds.addPost({ by: 'kit', text: question, group: kitchen });
  });

  test('is retried once, and kept as a draft after a second failure', async ({ page }) => {
    await signIn(page);
    await openThread(page, question);
    // One failure is used up by the first attempt, so the automatic retry succeeds without a
    // dialog. The count of 2 below is the failed request plus the retry.
    await order(page, { path: reactionsPath, status: 500 });
    await field(page).fill('I am');
    await button(page, labels.post).click();
    await expect(field(page)).toHaveValue('');
    await expect(visibleText(page, 'I am')).toHaveCount(1);
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    expect(await countRequests(page, reactionsPath, 'POST')).toBe(2);

    // Two failures cover the first attempt and its retry, and now the member is told.
    await order(page, { path: reactionsPath, status: 500, times: 2 });
    await field(page).fill('Still');
    await button(page, labels.post).click();
    await expect(page.getByText('Your message can’t be sent')).toBeVisible();
    await button(page, 'Cancel').click();
    await button(page, 'Back').click();
    // Matches a reaction's own address, with an id of 36 hex digits and hyphens between slashes.
    // The handler does nothing, so the request stays open for good, and the draft has to appear
    // without waiting for it.
    const commentUrl = /\/reaction\/[\da-f-]{36}\//;
    await page.route(commentUrl, () => {}); // no response to the check whether the comment was saved
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Still', { timeout: 5000 });
    await page.unroute(commentUrl);

    // Emptying the field removes the draft as well, so nothing may come back when the thread is
    // opened again.
    await field(page).fill('');
    await button(page, 'Back').click();
    await openThread(page, question);
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
  });

  for (const then of [
    'and no error is shown',
    'also when it is sent again',
    'also after a restart',
  ]) {
    // True for the first name, which starts with "and". The other two start with "also" and run
    // without the update, so the app can't learn that way that its comment was saved.
    const hasRealtimeUpdate = then.startsWith('and');
    test(`whose response is lost is saved once, ${then}`, async ({
      page,
      services: { sandbox },
    }) => {
      // Sits between the page and the realtime service, and has to be set up before signing in
      // opens the socket. Messages from the service are passed on, except those that contain the
      // new comment when the update is to be withheld.
      await page.routeWebSocket(/faye/, (socket) => {
        socket.connectToServer().onMessage((message) => {
          if (hasRealtimeUpdate || !String(message).includes('Wide awake')) socket.send(message);
        });
      });
      await signIn(page);
      await openThread(page, question);
      // The first request is carried out but its answer is lost. The ones after it don't get
      // through at all, so the retry can't find out what happened either.
      await order(page, { path: reactionsPath, lost: true });
      await order(page, { path: reactionsPath, offline: true, times: 9 });
      await field(page).fill('Wide awake');
      await button(page, labels.post).click();
      // Here the app has to report a failure although the comment exists. The faults are cleared
      // before sending again or reloading, so that the app can then discover the saved comment.
      if (!hasRealtimeUpdate) {
        await button(page, 'Cancel').click();
        await page.request.delete('/control/faults');
        await expect(field(page)).toHaveValue('Wide awake');
        if (then.includes('again')) await button(page, labels.post).click();
        else await page.reload();
      }
      await expect(field(page)).toHaveValue('');
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      await expect(visibleText(page, 'Wide awake')).toHaveCount(1);
      // Looks at what was stored, since a screen showing one comment could still hide a duplicate.
      const written = Object.values(sandbox.feeds.state.reactions);
      expect(written.filter(({ data }) => data?.object === 'Wide awake')).toHaveLength(1);
    });
  }

  test('and a reply each keep their own draft', async ({ page, services: { sandbox } }) => {
    // Takes the first id in the feed of the question's author, which is the post added before the
    // test, and hangs a comment on it.
    const [post = ''] = sandbox.feeds.state.feeds['user_private:kit'] ?? [];
    sandbox.feeds.addComment({ post }, { by: 'nell', text: 'Wide awake' });
    await signIn(page);
    await openThread(page, question);
    // The last "Reply" belongs to the comment by Nell. The first one, used further down, answers
    // Kit.
    await button(page, 'Reply').last().click();
    await expect(visibleText(page, 'Replying to Nell')).toBeVisible();
    await order(page, { path: reactionsPath, status: 500, times: 2 });
    await field(page).fill('Tea helps');
    await button(page, labels.post).click();
    await expect(page.getByText('Your message can’t be sent')).toBeVisible();
    await button(page, 'Cancel').click();
    await button(page, 'Back').click();
    await openThread(page, question);
    // The draft must return together with whom it answers, or it would end up in the wrong place
    // when sent.
    await expect(field(page)).toHaveValue('Tea helps');
    await expect(visibleText(page, 'Replying to Nell')).toBeVisible();

    await button(page, 'Reply').first().click();
    await expect(visibleText(page, 'Replying to Kit')).toBeVisible();
    await field(page).fill('Me too');
    // Leaves time for the draft to be saved before the reload throws the page away.
    await page.waitForTimeout(1200);
    await page.reload();
    await expect(field(page)).toHaveValue('Me too');
    await expect(visibleText(page, 'Replying to Kit')).toBeVisible();
  });

  test('waits until its photo is prepared, even if its author leaves', async ({
    page,
    services: { sandbox },
  }) => {
    await delayPhotos(page);
    await signIn(page);
    // The same steps run twice, first staying in the thread and then leaving it before the photo
    // is ready. Each round ends outside the thread, where the next one begins.
    for (const [text, leavesThread] of [
      ['Porridge', false],
      ['Toast', true],
    ] as const) {
      await openThread(page, question);
      await choosePhoto(page);
      await field(page).fill(text);
      await button(page, labels.post).click();
      if (leavesThread) await button(page, 'Back').click();
      // Comes after the press, and in the second round after leaving, so the comment has to wait
      // for its photo in both cases.
      await finishPhoto(page);
      if (leavesThread) await openThread(page, question);
      await expect(visibleText(page, text)).toHaveCount(1);
      await expect(button(page, 'Remove photo')).toHaveCount(0);
      const written = Object.values(sandbox.feeds.state.reactions).find(
        ({ data }) => data?.object === text,
      );
      expect(written?.data).toMatchObject({ attachments: { images: [expect.any(String)] } });
      await button(page, 'Back').click();
    }
  });

  test('keeps its photo after leaving and a reload, and an edit keeps its text', async ({
    page,
    services: { sandbox },
  }) => {
    const [post = ''] = sandbox.feeds.state.feeds['user_private:kit'] ?? [];
    // Written by the signed-in member, who can therefore edit it.
    sandbox.feeds.addComment({ post }, { by: 'demo', text: 'Wide awake' });
    await signIn(page);
    await openThread(page, question);
    await choosePhoto(page);
    await expect(button(page, 'Remove photo')).toBeVisible();
    await button(page, 'Back').click();
    await openThread(page, question);
    await expect(button(page, 'Remove photo')).toBeVisible();

    // Opens the edit while the draft of a new comment with its photo is still waiting. The two
    // must not mix: the field shows the old comment's text, and the photo stays with the new one.
    const edit = async () => {
      await expect(visibleText(page, 'Wide awake')).toBeVisible(); // so that "More" below belongs to this comment
      await button(page, 'More').last().click();
      await page.getByRole('menuitem', { name: 'Edit' }).click();
      await expect(field(page)).toHaveValue('Wide awake');
    };
    await edit();
    await page.reload(); // an unchanged edit is not kept as a draft
    await expect(button(page, 'Remove photo')).toBeVisible();
    await expect(field(page)).toHaveValue('');
    await edit();
    await field(page).fill('Asleep');
    await button(page, 'Back').click();
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Asleep');
    await field(page).fill('In bed at last'); // replaces the whole text
    await page.waitForTimeout(1200);
    await page.reload();
    await expect(field(page)).toHaveValue('In bed at last');
    await button(page, labels.save).click();
    await expect(visibleText(page, 'In bed at last')).toHaveCount(1);

    // With the edit saved, the field belongs to the new comment again. What is sent here is the
    // photo kept since the start, without any text.
    await button(page, labels.post).click();
    await expect(button(page, 'Remove photo')).toHaveCount(0);
    await button(page, 'Back').click();
    await openThread(page, question);
    await expect(button(page, 'Remove photo')).toHaveCount(0);
    const written = Object.values(sandbox.feeds.state.reactions);
    // That comment has no text to search for, so it is found by its attachments and its author.
    expect(written.filter(({ data }) => data?.attachments)).toContainEqual(
      expect.objectContaining({ user_id: 'demo', data: expect.objectContaining({ level: 1 }) }),
    );
  });

  test('is sent even if its author leaves, and is shown when they return', async ({ page }) => {
    await signIn(page);
    await openThread(page, question);
    // Holds the request so that the thread can be left and opened again while the comment is still
    // on its way.
    const release = await holdRequest(page, reactionsPath);
    await field(page).fill('Good night');
    await button(page, labels.post).click();
    await button(page, 'Back').click();
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Good night'); // sending
    // The disabled button keeps the returning member from sending the same comment twice, which
    // the count of 1 confirms at the end.
    await expect(button(page, labels.post)).toBeDisabled();
    await release();
    await expect(field(page)).toHaveValue('');
    await expect(visibleText(page, 'Good night')).toHaveCount(1);
    expect(await countRequests(page, reactionsPath, 'POST')).toBe(1);
  });

  test('that fails after its author has left is reported with its forum', async ({ page }) => {
    await signIn(page);
    await openThread(page, question);
    // Four failures are two rounds of two: the first press with its automatic retry, then "Retry"
    // with another. The delay leaves time to go back before the first round has failed.
    await order(page, { path: reactionsPath, status: 500, delay: 500, times: 4 });
    await field(page).fill('I am');
    await button(page, labels.post).click();
    await button(page, 'Back').click();
    // "Retry" has to bring up the same message once more, and "Cancel" then ends it.
    for (const next of ['Retry', 'Cancel']) {
      await expect(page.getByText('Your comment in The kitchen table can’t be sent')).toBeVisible();
      await button(page, next).click();
    }
  });

  test('is saved with the name of its forum, even if the page knew only the forum’s id at first', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    // Holds back the list of forums, so the page opens with nothing but the id from its address.
    // The name arrives after the question is already on the screen, and the comment must be saved
    // with it.
    const release = await holdRequest(page, '/core/native/getForums', { times: 9 });
    await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
    await visibleText(page, question).first().waitFor();
    await release();
    await visibleText(page, kitchen.name).waitFor();
    await openThread(page, question);
    await field(page).fill('I am');
    await button(page, labels.post).click();
    await expect(field(page)).toHaveValue('');
    const written = Object.values(sandbox.feeds.state.reactions);
    expect(written.find(({ data }) => data?.object === 'I am')?.data?.feedName).toBe(kitchen.name);
  });

  test('deletes a mention as a whole, and notifies the mentioned member', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await openThread(page, question);
    // Puts the mention where the cursor is and leaves the focus in the field, so that the typing
    // can go on from there.
    const mention = async () => {
      await button(page, 'Kit').first().click();
      await page.getByText('@Kit', { exact: true }).last().click();
      await expect(field(page)).toBeFocused();
    };
    await field(page).fill('Ask  about tea');
    // " about tea" has 10 characters, so ten steps from the end put the cursor between the two
    // spaces after "Ask".
    for (let step = 0; step < 10; step++) await page.keyboard.press('ArrowLeft');
    await mention();
    await expect(field(page)).toHaveValue('Ask @Kit about tea');
    await page.keyboard.press('Backspace');
    await expect(field(page)).toHaveValue('Ask  about tea');
    await mention();
    // Typed at the cursor, right behind the mention. Filling the field would replace the whole
    // text and the mention with it.
    await page.keyboard.type(', who knows,');
    await button(page, labels.post).click();
    await expect(visibleText(page, 'Ask @Kit, who knows, about tea')).toHaveCount(1);
    const [notificationId] = sandbox.feeds.state.feeds['notification:kit'] ?? [];
    expect(sandbox.feeds.getDetails(notificationId ?? '')?.verb).toBe('comment');
  });
});
