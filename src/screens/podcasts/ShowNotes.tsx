import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { TextLink } from '@/components/text/TextLink';
import { parseHtml, type Block, type Run } from '@/lib/html/parseHtml';
import { createStyles } from '@/resources/createStyles';
import { openWrittenLink } from '@/services/links/openWrittenLink';

function Text({ runs }: { runs: Run[] }) {
  const styles = useStyles();
  return runs.map(({ text, isBold, isItalic, link }, index) => {
    const style = [isBold && styles.bold, isItalic && styles.italic];
    return link ? (
      <TextLink
        key={index}
        address={link}
        onPress={() => openWrittenLink(link)}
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

function Picture({ address, text }: { address: string; text: string }) {
  const [aspectRatio, setAspectRatio] = useState(1.5);
  return (
    <QVCachedImage
      source={{ uri: address }}
      alt={text}
      onLoad={({ width, height }) => setAspectRatio(width / height)}
      style={{ width: '100%', aspectRatio }}
    />
  );
}

function BlockOfNotes({ block }: { block: Block }) {
  const styles = useStyles();
  if (block.kind === 'picture') return <Picture {...block} />;
  const text = (
    <QVText
      selectable
      role={block.kind === 'heading' ? 'heading' : undefined}
      style={[styles.text, styles[block.kind]]}
    >
      <Text runs={block.runs} />
    </QVText>
  );
  if (block.kind !== 'item') return text;
  return (
    <View role="listitem" style={styles.row}>
      <QVText style={styles.text}>{block.marker}</QVText>
      {text}
    </View>
  );
}

/** The blocks in their order, those of one list together. */
function inLists(blocks: Block[]): Block[][] {
  const parts: Block[][] = [];
  for (const block of blocks) {
    const last = parts.at(-1);
    if (block.kind === 'item' && last?.[0]?.kind === 'item') last.push(block);
    else parts.push([block]);
  }
  return parts;
}

/** What the makers wrote about an episode. It comes from outside: `parseHtml` leaves only what is harmless. */
export function ShowNotes({ html }: { html: string }) {
  const styles = useStyles();
  const parts = useMemo(() => inLists(parseHtml(html)), [html]);
  return parts.map((blocks, place) => (
    <View key={place} role={blocks[0]?.kind === 'item' ? 'list' : undefined} style={styles.part}>
      {blocks.map((block, index) => (
        <BlockOfNotes key={index} block={block} />
      ))}
    </View>
  ));
}

const useStyles = createStyles({
  part: { gap: 2, marginTop: 20 },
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
