/*
 * Passes HTML strings through `parseHtml`: first a document whose blocks are compared in full,
 * then short snippets of which nothing but the text may remain.
 */
import { parseHtml } from './parseHtml';

test('parses paragraphs, lists, headings, emphasis, links and images', () => {
  const html = `
    <h2>In the  shed</h2>
    <p>Rain &amp; a <b>flask</b>,
       <em>half <strong>full</strong></em>.</p>
    <ul><li>One chair</li><li>See <a href="https://a.example/nap?x=1&amp;y=2">the nap</a></li></ul>
    <ol><li><p>First</p></li><li>Second</li></ol>
    Loose words<br>and more &#8217;&hellip;
    <img alt="A shed" src='https://a.example/shed.jpg'>`;
  // "First" is in a paragraph inside its list item. It still gets "1." because a block without
  // text ends without using up the marker. The second list item of that list counts on to "2.".
  expect(parseHtml(html)).toEqual([
    { kind: 'heading', runs: [{ text: 'In the shed' }] },
    {
      kind: 'paragraph',
      runs: [
        { text: 'Rain & a ' },
        { text: 'flask', isBold: true },
        { text: ', ' },
        { text: 'half ', isItalic: true },
        { text: 'full', isBold: true, isItalic: true },
        { text: '.' },
      ],
    },
    { kind: 'item', marker: '•', runs: [{ text: 'One chair' }] },
    {
      kind: 'item',
      marker: '•',
      runs: [{ text: 'See ' }, { text: 'the nap', link: 'https://a.example/nap?x=1&y=2' }],
    },
    { kind: 'item', marker: '1.', runs: [{ text: 'First' }] },
    { kind: 'item', marker: '2.', runs: [{ text: 'Second' }] },
    { kind: 'paragraph', runs: [{ text: 'Loose words' }] },
    { kind: 'paragraph', runs: [{ text: 'and more ’…' }] },
    { kind: 'picture', url: 'https://a.example/shed.jpg', text: 'A shed' },
  ]);
});

// Attributes are decoded and trimmed before their URL is checked, so " java&#115;cript:" is
// recognized as well. A ">" in quotes doesn't end a tag, and a script without an end tag is
// removed up to the end of the text.
test.each([
  ['<script>steal()</script>Hi', 'Hi'],
  ['Hi<script>steal()', 'Hi'],
  ['<img src=x onerror="steal()">Hi', 'Hi'],
  ['<img src="javascript:steal()">Hi', 'Hi'],
  ['<a href="javascript:steal()">Hi</a>', 'Hi'],
  ['<a href=" java&#115;cript:steal()">Hi</a>', 'Hi'],
  ['<svg onload="a>b">Hi', 'Hi'],
  ['Hi<!-- <b>there</b> -->', 'Hi'],
  ['1 < 2', '1 < 2'],
])('keeps only the text of %s', (html, text) => {
  // Pictures have no runs, so the block itself takes their place and is checked too.
  const runs = parseHtml(html).flatMap((block) => ('runs' in block ? block.runs : [block]));
  const parsedText = runs.map((run) => ('text' in run ? run.text : '')).join('');
  expect(parsedText).toBe(text);
  // The joined text wouldn't reveal a remaining link or picture, so this also searches the
  // property names.
  expect(JSON.stringify(runs)).not.toMatch(/steal|link|url/);
});
