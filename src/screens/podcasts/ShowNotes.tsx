/*
 * Renders the HTML description of an episode with native components. `parseHtml` turns it into a
 * flat list of blocks, `groupListItems` puts adjacent list items together, and `NotesBlock` draws
 * each block, with `TextRuns` for its formatted text. Indexes can serve as keys because the blocks
 * are derived from the HTML alone and are never reordered here.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { TextLink } from '@/components/text/TextLink';
import { parseHtml, type Block, type Run } from '@/lib/html/parseHtml';
import { createStyles } from '@/resources/createStyles';
import { openLinkInText } from '@/services/links/openLinkInText';

function TextRuns({ runs }: { runs: Run[] }) {
  const styles = useStyles();
  return runs.map(({ text, isBold, isItalic, link }, index) => {
    // These styles come after `styles.link`, so a bold or italic link keeps its color and adds the
    // font.
    const style = [isBold && styles.bold, isItalic && styles.italic];
    return link ? (
      <TextLink
        key={index}
        url={link}
        onPress={() => openLinkInText(link)}
        style={[styles.link, ...style]}
      >
        {text}
      </TextLink>
    ) : (
      <QVText key={index} style={style}>
        {text}
      </QVText>
    );
  });
}

function NotesImage({ url, text }: { url: string; text: string }) {
  // The size of the image is unknown until it has loaded, so 3:2 reserves some space. An image of
  // 800 × 400 then changes the ratio to 2, and the text below it moves.
  const [aspectRatio, setAspectRatio] = useState(1.5);
  return (
    <QVCachedImage
      source={{ uri: url }}
      alt={text}
      onLoad={({ width, height }) => setAspectRatio(width / height)}
      style={{ width: '100%', aspectRatio }}
    />
  );
}

function NotesBlock({ block }: { block: Block }) {
  const styles = useStyles();
  if (block.kind === 'picture') return <NotesImage {...block} />;
  const text = (
    <QVText
      selectable
      role={block.kind === 'heading' ? 'heading' : undefined}
      style={[styles.text, styles[block.kind]]}
    >
      <TextRuns runs={block.runs} />
    </QVText>
  );
  // An item needs its marker next to the text, and the `listitem` role that belongs to the `list`
  // role of its group.
  if (block.kind !== 'item') return text;
  return (
    <View role="listitem" style={styles.row}>
      <QVText style={styles.text}>{block.marker}</QVText>
      {text}
    </View>
  );
}

/** Groups the items of each list. All other blocks are groups of their own. */
function groupListItems(blocks: Block[]): Block[][] {
  // A paragraph, two items, a heading and an item become four groups: [paragraph], [item, item],
  // [heading], [item]. Only the last group is checked, so items on both sides of another block
  // stay separate lists.
  const groups: Block[][] = [];
  for (const block of blocks) {
    const lastGroup = groups.at(-1);
    if (block.kind === 'item' && lastGroup?.[0]?.kind === 'item') lastGroup.push(block);
    else groups.push([block]);
  }
  return groups;
}

/** Description of an episode. The HTML comes from outside, so `parseHtml` only keeps safe content. */
export function ShowNotes({ html }: { html: string }) {
  const styles = useStyles();
  const groups = useMemo(() => groupListItems(parseHtml(html)), [html]);
  return groups.map((blocks, groupIndex) => (
    <View
      key={groupIndex}
      role={blocks[0]?.kind === 'item' ? 'list' : undefined}
      style={styles.group}
    >
      {blocks.map((block, index) => (
        <NotesBlock key={index} block={block} />
      ))}
    </View>
  ));
}

/**
 * `NotesBlock` looks up a style by `block.kind`, so every kind of text block needs a key here,
 * even the empty `paragraph`.
 */
const useStyles = createStyles({
  group: { gap: 2, marginTop: 20 },
  row: { flexDirection: 'row', gap: 8, paddingLeft: 2 },
  text: { lineHeight: 24 },
  paragraph: {},
  item: { flex: 1 },
  heading: { fontFamily: '$fontTitle', fontSize: 18 },
  quote: { paddingLeft: 12, borderLeftWidth: 3, borderLeftColor: '$separator' },
  bold: { fontFamily: '$fontTitle' },
  italic: { fontStyle: 'italic' },
  link: { color: '$primary', textDecorationLine: 'none' },
});
