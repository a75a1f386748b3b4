import { QVText } from '@/components/QVText';
import type { FeedActivity } from '@/services/feeds/types';
import type { KitStyles } from '../styles/styles';
import { openWebAddress } from './openWebAddress';

interface Props {
  text: string;
  activity: Pick<FeedActivity, 'id' | 'attachments'>;
  sheet: KitStyles;
}

/** Longer addresses are cut. */
const ADDRESS_LENGTH = 20;

/** A post's text, word by word: mentions, hashtags and addresses look different. */
export function ActivityText({ text, activity, sheet }: Props) {
  const { og } = activity.attachments ?? {};
  const hasPreview = Object.keys(og ?? {}).length > 0;

  const draw = (word: string, place: number) => {
    const [first] = word;
    if (first === '@' || first === '#') {
      const kind = first === '@' ? 'mention' : 'hashtag';
      return (
        <QVText
          key={place}
          style={sheet[kind]}
          onPress={() => console.debug(`pressed on ${word} ${kind} of ${activity.id}`)}
        >
          {`${word} `}
        </QVText>
      );
    }
    if (hasPreview && /https?:\/\/\S/i.test(word)) {
      const shown = word.length > ADDRESS_LENGTH ? `${word.slice(0, ADDRESS_LENGTH)}...` : word;
      return (
        <QVText key={place} role="link" style={sheet.url} onPress={() => openWebAddress(og?.url)}>
          {`${shown} `}
        </QVText>
      );
    }
    return `${word} `;
  };
  return <QVText style={sheet.content}>{text.split(' ').map(draw)}</QVText>;
}
