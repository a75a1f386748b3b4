/*
 * Renders texts and checks which parts become links, what these show, and which URL a press passes
 * on.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { HyperlinkText } from './HyperlinkText';
import { TextMention } from './TextMention';

// "hard.My" and "rest.So" look like domain names, but a missing space between two sentences must
// not create a link.
test.each([
  ['It was so hard.My doctor said to rest.So I did', []],
  ['See nhs.uk, www.brca.de or rki.de/krebs', ['nhs.uk', 'www.brca.de', 'rki.de/krebs']],
  ['Write to me@praxis.de or visit https://praxis.de', ['me@praxis.de', 'https://praxis.de']],
])('in "%s", links %j', (text, links) => {
  render(<HyperlinkText>{text}</HyperlinkText>);
  expect(screen.queryAllByRole('link').map((link) => link.props.children)).toEqual(links);
});

test('links URLs and e-mail addresses, and leaves the other text unchanged', () => {
  const onPressLink = jest.fn();
  render(
    <HyperlinkText onPressLink={onPressLink}>
      <TextMention>@ann</TextMention>
      {' see example.com, http://localhost:4000/site/faq?a=1. Or write to help@example.com!'}
    </HyperlinkText>,
  );
  // `TextMention` also has the role "link" and comes first, so it is skipped here.
  const links = screen.getAllByRole('link').slice(1);
  for (const link of links) fireEvent.press(link);
  // "example.com" has no scheme and gets "https:", while an explicit "http:" stays. The "." and
  // "!" that end the sentences are not part of the URLs.
  expect(onPressLink.mock.calls).toEqual([
    ['https://example.com', 'example.com'],
    ['http://localhost:4000/site/faq?a=1', 'http://localhost:4000/site/faq?a=1'],
    ['mailto:help@example.com', 'help@example.com'],
  ]);
  expect(
    screen.getByText(
      '@ann see example.com, http://localhost:4000/site/faq?a=1. Or write to help@example.com!',
    ),
  ).toBeOnTheScreen();
});
