import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  callsTo,
  choosePhoto,
  enterPhoneAbroad,
  hold,
  kitchen,
  labels,
  order,
  phoneAbroad,
  typeCode,
} from '../steps';
import { signIn } from '../signIn';

const reactions = '/feeds/api/v1.0/reaction';

/** Several screens stay in the page. */
const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true });
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const field = (page: Page) => page.getByRole('textbox').filter({ visible: true });

async function openThread(page: Page, text: string): Promise<void> {
  await shown(page, text).first().click();
  await expect(shown(page, 'All replies')).toBeVisible();
  await expect(field(page)).toBeEditable();
}

test.describe('a post', () => {
  test('goes where the member chooses once it is written, with its photo, and once', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toBeFocused();
    await choosePhoto(page);
    await expect(press(page, 'Remove photo')).toBeVisible();
    await field(page).fill('Soup for two https://example.org/');
    await press(page, labels.post).dblclick();
    await shown(page, kitchen.name).last().click();

    await expect(field(page)).toHaveCount(0);
    await expect(shown(page, 'Soup for two').first()).toBeInViewport(); // at home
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

  test('stands above a keyboard that covers the page, as an iPhone’s does', async ({ page }) => {
    await page.addInitScript(() => {
      const view = { width: innerWidth, height: innerHeight, scale: 1, pageTop: 0 };
      Object.defineProperty(window, 'visualViewport', {
        value: Object.assign(new EventTarget(), view),
      });
    });
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    const bottomOf = async (name: string) => {
      const box = await press(page, name).boundingBox();
      return (box?.y ?? 0) + (box?.height ?? 0);
    };
    const before = await bottomOf('Add a photo');
    const covered = 300;
    await page.evaluate((height) => {
      const view = window.visualViewport!;
      Object.assign(view, { height: innerHeight - height, pageTop: 80 });
      view.dispatchEvent(new Event('resize'));
    }, covered);
    await expect.poll(() => bottomOf('Add a photo')).toBe(before - covered + 80);
    await field(page).fill('Soup');
    await press(page, 'Close').click();
    expect(await bottomOf('Discard')).toBeLessThan(before - covered + 80);
  });

  test('that can’t be sent is there again, with its group and photo, until it is posted', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await choosePhoto(page);
    await field(page).fill('First words');
    await press(page, 'Choose a forum').click();
    await shown(page, kitchen.name).last().click();
    const release = await hold(page, '/feeds/api/v1.0/feed/user_private', { status: 500 });
    await press(page, labels.post).click();
    await expect(field(page)).not.toBeEditable(); // on its way
    await press(page, 'Close').click();
    await release();
    await expect(page.getByText('Your post in The kitchen table can’t be sent')).toBeVisible();
    await press(page, 'Cancel').click();

    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('First words');
    await expect(press(page, 'Remove photo')).toBeVisible();
    await expect(shown(page, kitchen.name)).toHaveCount(1);
    await press(page, labels.post).click();
    await expect(page.getByRole('tab', { name: 'Post', exact: true })).toBeVisible();
    expect(
      sandbox.feeds.getPostsOf('demo').filter(({ object }) => object === 'First words'),
    ).toMatchObject([{ feedId: kitchen.id, attachments: { images: [expect.any(String)] } }]);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('');
  });

  test('waits until its writer has proven their phone, and then finds the forums', async ({
    page,
  }) => {
    await signIn(page, 'sunny@example.com');
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await field(page).fill('Hello from Tulsa');
    await press(page, 'Choose a forum').click();
    await press(page, 'Verify my profile').click();
    await enterPhoneAbroad(page);
    await typeCode(page, phoneAbroad.whole);
    await press(page, 'Choose a forum').click();
    await shown(page, kitchen.name).last().click();
    await press(page, labels.post).click();
    await expect(shown(page, 'Hello from Tulsa').first()).toBeVisible(); // at home
  });

  test('that was never sent waits for its writer, until they give it up', async ({ page }) => {
    await signIn(page);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await choosePhoto(page);
    await field(page).fill('A hard day');
    await expect(press(page, 'Remove photo')).toBeVisible();
    await page.goBack();
    await expect(field(page)).toHaveCount(0);
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toHaveValue('A hard day');

    await field(page).fill('A long hard day');
    await page.reload();
    await expect(field(page)).toHaveValue('A long hard day');
    await expect(press(page, 'Remove photo')).toBeVisible();
    await press(page, 'Close').click();
    await press(page, 'Cancel').click();
    await expect(field(page)).toHaveValue('A long hard day');
    await press(page, 'Close').click();
    await press(page, 'Discard').click();
    await page.getByRole('tab', { name: 'Post', exact: true }).click();
    await expect(field(page)).toBeFocused();
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
    await expect(press(page, 'Remove photo')).toHaveCount(0);
  });
});

test('what is written into an old post survives a reload and an accidental Back', async ({
  page,
  services: { sandbox },
}) => {
  sandbox.feeds.addPost({ by: 'demo', text: 'Soup at six', group: kitchen });
  await signIn(page);
  const edit = async () => {
    await page.goto('/Tabs/MemberPostsList?userId=demo');
    const row = page.getByRole('article').filter({ hasText: 'Soup at six' });
    await row.getByRole('button', { name: 'More' }).click();
    await shown(page, 'Edit post').click();
  };
  await edit();
  await expect(field(page)).toHaveValue('Soup at six');
  await field(page).fill('Soup at seven');
  await page.reload();
  await expect(field(page)).toHaveValue('Soup at seven');
  await page.goBack();
  await edit();
  await expect(field(page)).toHaveValue('Soup at seven');
  await press(page, 'Save').click();
  await expect(field(page)).toHaveCount(0);
  const texts = sandbox.feeds.getPostsOf('demo').map(({ object }) => object);
  expect(texts).toContain('Soup at seven');
  expect(texts).not.toContain('Soup at six');
});

test.describe('a comment', () => {
  const question = 'Who else is awake?';
  test.beforeEach(({ services: { sandbox } }) => {
    sandbox.feeds.addPost({ by: 'kit', text: question, group: kitchen });
  });

  test('is tried twice; then its text is still there after leaving and coming back', async ({
    page,
  }) => {
    await signIn(page);
    await openThread(page, question);
    await order(page, { path: reactions, status: 500 });
    await field(page).fill('I am');
    await press(page, labels.post).click();
    await expect(field(page)).toHaveValue('');
    await expect(shown(page, 'I am')).toHaveCount(1);
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    expect(await callsTo(page, reactions, 'POST')).toBe(2);

    await order(page, { path: reactions, status: 500, times: 2 });
    await field(page).fill('Still');
    await press(page, labels.post).click();
    await expect(page.getByText('Your message can’t be sent')).toBeVisible();
    await press(page, 'Cancel').click();
    await press(page, 'Back').click();
    const ofComment = /\/reaction\/[\da-f-]{36}\//;
    await page.route(ofComment, () => {}); // whether it is written: nobody answers
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Still', { timeout: 5000 });
    await page.unroute(ofComment);

    await field(page).fill('');
    await press(page, 'Back').click();
    await openThread(page, question);
    await page.waitForTimeout(500);
    await expect(field(page)).toHaveValue('');
  });

  for (const then of [
    'and nobody is told otherwise',
    'also when it is sent again',
    'also by who starts the app anew',
  ]) {
    const isTold = then.startsWith('and');
    test(`whose answer is lost is written once, ${then}`, async ({
      page,
      services: { sandbox },
    }) => {
      await page.routeWebSocket(/faye/, (line) => {
        line.connectToServer().onMessage((told) => {
          if (isTold || !String(told).includes('Wide awake')) line.send(told);
        });
      });
      await signIn(page);
      await openThread(page, question);
      await order(page, { path: reactions, lost: true });
      await order(page, { path: reactions, offline: true, times: 9 });
      await field(page).fill('Wide awake');
      await press(page, labels.post).click();
      if (!isTold) {
        await press(page, 'Cancel').click();
        await page.request.delete('/control/faults');
        await expect(field(page)).toHaveValue('Wide awake');
        if (then.includes('again')) await press(page, labels.post).click();
        else await page.reload();
      }
      await expect(field(page)).toHaveValue('');
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      await expect(shown(page, 'Wide awake')).toHaveCount(1);
      const written = Object.values(sandbox.feeds.state.reactions);
      expect(written.filter(({ data }) => data?.object === 'Wide awake')).toHaveLength(1);
    });
  }

  test('and an answer to one wait each under what they answer', async ({
    page,
    services: { sandbox },
  }) => {
    const [post = ''] = sandbox.feeds.state.feeds['user_private:kit'] ?? [];
    sandbox.feeds.addComment({ post }, { by: 'nell', text: 'Wide awake' });
    await signIn(page);
    await openThread(page, question);
    await press(page, 'Reply').last().click();
    await expect(shown(page, 'Replying to Nell')).toBeVisible();
    await order(page, { path: reactions, status: 500, times: 2 });
    await field(page).fill('Tea helps');
    await press(page, labels.post).click();
    await expect(page.getByText('Your message can’t be sent')).toBeVisible();
    await press(page, 'Cancel').click();
    await press(page, 'Back').click();
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Tea helps');
    await expect(shown(page, 'Replying to Nell')).toBeVisible();

    await press(page, 'Reply').first().click();
    await expect(shown(page, 'Replying to Kit')).toBeVisible();
    await field(page).fill('Me too');
    await page.waitForTimeout(1200);
    await page.reload();
    await expect(field(page)).toHaveValue('Me too');
    await expect(shown(page, 'Replying to Kit')).toBeVisible();
  });

  test('waits for a photo that is still being prepared, also when the thread is left', async ({
    page,
    services: { sandbox },
  }) => {
    // On a cheap phone it takes seconds.
    await page.addInitScript(() => {
      const { prototype } = HTMLImageElement;
      prototype.addEventListener = function listen(type: string, listener: EventListener) {
        const onEvent = (event: Event) => {
          if (type !== 'load' || !this.src.startsWith('blob:')) listener.call(this, event);
          else window.addEventListener('photoReady', () => listener(event), { once: true });
        };
        EventTarget.prototype.addEventListener.call(this, type, onEvent);
      };
    });
    await signIn(page);
    for (const [text, isLeft] of [
      ['Porridge', false],
      ['Toast', true],
    ] as const) {
      await openThread(page, question);
      await choosePhoto(page);
      await field(page).fill(text);
      await press(page, labels.post).click();
      if (isLeft) await press(page, 'Back').click();
      await page.evaluate(() => window.dispatchEvent(new Event('photoReady')));
      if (isLeft) await openThread(page, question);
      await expect(shown(page, text)).toHaveCount(1);
      await expect(press(page, 'Remove photo')).toHaveCount(0);
      const written = Object.values(sandbox.feeds.state.reactions).find(
        ({ data }) => data?.object === text,
      );
      expect(written?.data).toMatchObject({ attachments: { images: [expect.any(String)] } });
      await press(page, 'Back').click();
    }
  });

  test('has its photo again after leaving and a reload, and so has an edit its words', async ({
    page,
    services: { sandbox },
  }) => {
    const [post = ''] = sandbox.feeds.state.feeds['user_private:kit'] ?? [];
    sandbox.feeds.addComment({ post }, { by: 'demo', text: 'Wide awake' });
    await signIn(page);
    await openThread(page, question);
    await choosePhoto(page);
    await expect(press(page, 'Remove photo')).toBeVisible();
    await press(page, 'Back').click();
    await openThread(page, question);
    await expect(press(page, 'Remove photo')).toBeVisible();

    const edit = async () => {
      await expect(shown(page, 'Wide awake')).toBeVisible(); // the last of those with a menu
      await press(page, 'More').last().click();
      await page.getByRole('menuitem', { name: 'Edit' }).click();
      await expect(field(page)).toHaveValue('Wide awake');
    };
    await edit();
    await page.reload(); // nothing was changed
    await expect(press(page, 'Remove photo')).toBeVisible();
    await expect(field(page)).toHaveValue('');
    await edit();
    await field(page).fill('Asleep');
    await press(page, 'Back').click();
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Asleep');
    await field(page).fill('In bed at last'); // all of it anew
    await page.waitForTimeout(1200);
    await page.reload();
    await expect(field(page)).toHaveValue('In bed at last');
    await press(page, labels.save).click();
    await expect(shown(page, 'In bed at last')).toHaveCount(1);

    await press(page, labels.post).click();
    await expect(press(page, 'Remove photo')).toHaveCount(0);
    await press(page, 'Back').click();
    await openThread(page, question);
    await expect(press(page, 'Remove photo')).toHaveCount(0);
    const written = Object.values(sandbox.feeds.state.reactions);
    expect(written.filter(({ data }) => data?.attachments)).toContainEqual(
      expect.objectContaining({ user_id: 'demo', data: expect.objectContaining({ level: 1 }) }),
    );
  });

  test('is sent though its writer leaves, and whoever comes back finds it written', async ({
    page,
  }) => {
    await signIn(page);
    await openThread(page, question);
    const release = await hold(page, reactions);
    await field(page).fill('Good night');
    await press(page, labels.post).click();
    await press(page, 'Back').click();
    await openThread(page, question);
    await expect(field(page)).toHaveValue('Good night'); // on its way
    await expect(press(page, labels.post)).toBeDisabled();
    await release();
    await expect(field(page)).toHaveValue('');
    await expect(shown(page, 'Good night')).toHaveCount(1);
    expect(await callsTo(page, reactions, 'POST')).toBe(1);
  });

  test('that fails after its writer has left says which it was', async ({ page }) => {
    await signIn(page);
    await openThread(page, question);
    await order(page, { path: reactions, status: 500, delay: 500, times: 4 });
    await field(page).fill('I am');
    await press(page, labels.post).click();
    await press(page, 'Back').click();
    for (const next of ['Retry', 'Cancel']) {
      await expect(page.getByText('Your comment in The kitchen table can’t be sent')).toBeVisible();
      await press(page, next).click();
    }
  });

  test('tells of its group, even if that was known by its address alone at first', async ({
    page,
    services: { sandbox },
  }) => {
    await signIn(page);
    const release = await hold(page, '/core/native/getForums', { times: 9 });
    await page.goto(`/Tabs/GroupFeedContainer?groupId=${kitchen.id}`);
    await shown(page, question).first().waitFor();
    await release();
    await shown(page, kitchen.name).waitFor();
    await openThread(page, question);
    await field(page).fill('I am');
    await press(page, labels.post).click();
    await expect(field(page)).toHaveValue('');
    const written = Object.values(sandbox.feeds.state.reactions);
    expect(written.find(({ data }) => data?.object === 'I am')?.data?.feedName).toBe(kitchen.name);
  });

  test('mentions a member as a whole, who hears of it', async ({ page, services: { sandbox } }) => {
    await signIn(page);
    await openThread(page, question);
    const mention = async () => {
      await press(page, 'Kit').first().click();
      await page.getByText('@Kit', { exact: true }).last().click();
      await expect(field(page)).toBeFocused();
    };
    await field(page).fill('Ask  about tea');
    for (let step = 0; step < 10; step++) await page.keyboard.press('ArrowLeft');
    await mention();
    await expect(field(page)).toHaveValue('Ask @Kit about tea');
    await page.keyboard.press('Backspace');
    await expect(field(page)).toHaveValue('Ask  about tea');
    await mention();
    await page.keyboard.type(', who knows,');
    await press(page, labels.post).click();
    await expect(shown(page, 'Ask @Kit, who knows, about tea')).toHaveCount(1);
    const [told] = sandbox.feeds.state.feeds['notification:kit'] ?? [];
    expect(sandbox.feeds.details(told ?? '')?.verb).toBe('comment');
  });
});
