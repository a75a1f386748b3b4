/*
 * Checks how posts are converted to articles, and what the cards show and report when pressed.
 * createPost wraps Open Graph data in a minimal post, which goes either straight to
 * getRecommendedArticle or into a rendered card. The text comparisons cover the order on screen as
 * well as the content. The carousel tests share one category of four articles and simulate
 * scrolling, because distant slides aren't rendered at first.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { DiscoverBasicRow } from './DiscoverBasicRow';
import { getRecommendedArticle, type ModeratorPost } from './feedArticle';
import { FeedDiscoverArticle } from './FeedDiscoverArticle';
import { FeedDiscoverCarousel } from './FeedDiscoverCarousel';

// Jest moves this call above the imports, so the components load the stub instead of the real
// analytics.
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));

/**
 * Includes undefined, which stands for a post without a link preview.
 */
type OpenGraph = NonNullable<ModeratorPost['attachments']>['og'];
/**
 * The extra fields are spread last, so they can replace any default.
 */
const createPost = (og: OpenGraph, fields?: Partial<ModeratorPost>): ModeratorPost => ({
  id: 'p1',
  verb: 'post',
  time: '',
  is_moderator_post: true,
  attachments: { og },
  ...fields,
});

// A duration can be a number or a string, but listeningTime is a number: '3725' is 3600 + 120 + 5
// seconds, hence 01:02:05. Missing data gives empty strings for the texts listed here, and the
// first of several images is used.
test.each([
  [{ duration: 59 }, { time: '00:59', listeningTime: 59 }],
  [{ duration: '3725' }, { time: '01:02:05', listeningTime: 3725 }],
  [{}, { time: '', date: '', image: '', author: '', authorName: '' }],
  [{ author: { name: 'Fern' } }, { author: 'Fern', authorName: 'Fern' }],
  [
    { url: '/a', site_name: 'Tea Times', images: [{ image: 'a.jpg' }, { image: 'b.jpg' }] },
    { link: '/a', sourceText: 'Tea Times', image: 'a.jpg' },
  ],
])('converts the Open Graph data %j to %j', (og, article) => {
  const activity = createPost(og);
  // Fields that a case doesn't list are ignored, but the post must always come along as activity.
  expect(getRecommendedArticle(activity)).toMatchObject({ ...article, activity });
});

test('formats the publishing date, and returns no article without Open Graph data', () => {
  expect(getRecommendedArticle(createPost({}, { date_published: '2024-03-05' }))?.date).toBe(
    '03/05/2024',
  );
  // The attachments object exists here, and only its og is undefined.
  expect(getRecommendedArticle(createPost(undefined))).toBeUndefined();
});

// The podcast shows its author and not the site name, and 66 seconds become 01:06. The article
// ignores its author and, without a site name, falls back to the default source.
test.each([
  [{ type: 'podcast', duration: 66, author: { name: 'Lou' }, site_name: 'X' }, ['Lou', '01:06']],
  [{ type: 'article', author: { name: 'Lou' } }, ['Quorvane']],
])('for %j, FeedDiscoverArticle shows %j', (og, texts) => {
  render(<FeedDiscoverArticle activity={createPost({ title: 'Rain', ...og })} />);
  // The pattern needs at least one character, so empty texts are left out.
  const visibleTexts = screen.getAllByText(/./).map(({ props }) => String(props.children));
  expect(visibleTexts).toEqual(['Stay inspired and informed', ...texts, 'Rain']);
});

// Unlike in the large row, the duration comes after the title. Articles don't show their time,
// even when it is set.
test.each([
  [
    { type: 'podcast', authorName: 'Lou', time: '12:30', sourceText: 'X' },
    ['Lou', 'Rain', '12:30'],
  ],
  [{ type: 'article', sourceText: 'Tea Times', time: '00:00' }, ['Tea Times', 'Rain']],
  [{ type: 'article', time: '00:00' }, ['Quorvane', 'Rain']],
])('for %j, DiscoverBasicRow shows %j and opens without playing', (fields, texts) => {
  const item = { title: 'Rain', date: '', ...fields };
  const onPress = jest.fn();
  render(<DiscoverBasicRow {...{ item, onPress }} />);
  expect(screen.getAllByText(/./).map(({ props }) => String(props.children))).toEqual(texts);
  // The event goes up from the title to the nearest press handler, which is the row's.
  fireEvent.press(screen.getByText('Rain'));
  expect(onPress).toHaveBeenCalledWith(item, false);
});

describe('FeedDiscoverCarousel', () => {
  // Two articles without an image, and two with the same one: their keys must still differ.
  const articles = ['', '', 'a.jpg', 'a.jpg'].map((image, index) => ({
    id: String(index),
    title: `Article ${index}`,
    image,
    date: '',
    time: '',
  }));
  const category = { categoryCode: 'rest', categoryText: 'Rest', articles };
  // The event starts at the first slide, which is rendered from the beginning, and goes up to the
  // scroll view. Only x matters, because the carousel divides it by its step to get the page.
  const scrollTo = (x: number) =>
    fireEvent.scroll(screen.getByText('Article 0'), {
      nativeEvent: { contentOffset: { x, y: 0 } },
    });

  test('renders distant articles only after scrolling', () => {
    const onPress = jest.fn();
    const onPressViewAll = jest.fn();
    // React reports duplicate keys through console.error, so the check at the end of this test
    // fails if two slides share a key.
    const consoleError = jest.spyOn(console, 'error');
    render(<FeedDiscoverCarousel category={category} {...{ onPress, onPressViewAll }} />);
    // On page 0 with two slides preloaded, articles 0 to 2 are rendered, so article 3 is the first
    // one missing.
    expect(screen.queryByText('Article 3')).toBeNull();
    scrollTo(10_000);
    fireEvent.press(screen.getByText('Article 3'));
    expect(onPress).toHaveBeenCalledWith(articles[3], false);
    fireEvent.press(screen.getByRole('button', { name: 'View All: Rest' }));
    expect(onPressViewAll).toHaveBeenCalledWith(category);
    expect(consoleError).not.toHaveBeenCalled();
  });

  test.each([
    [0, 4],
    [3, 3],
  ])('with numberOfArticles %d, shows %d articles', (numberOfArticles, count) => {
    render(<FeedDiscoverCarousel {...{ category, numberOfArticles }} />);
    // Without scrolling, the case with four articles would find only three.
    scrollTo(10_000);
    expect(screen.getAllByText(/^Article/)).toHaveLength(count);
  });
});
