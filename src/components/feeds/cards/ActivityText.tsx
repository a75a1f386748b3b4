import { QVText } from '@/components/QVText';
import type { FeedActivity } from '@/services/feeds/types';
import type { ComponentStyles } from '../styles/styles';
import { openWebPage } from './openWebPage';

interface Props {
  text: string;
  activity: Pick<FeedActivity, 'id' | 'attachments'>;
  sheet: ComponentStyles;
}

/** Longer URLs are shortened. */
const MAX_URL_LENGTH = 20;

/**
 * Text of a post. Mentions, hashtags and URLs have their own styles. URLs are only links if the post has a preview, and open
 * the page of the preview.
 */
export function ActivityText({ text, activity, sheet }: Props) {
  const { og } = activity.attachments ?? {};
  const hasPreview = Object.keys(og ?? {}).length > 0;

  const renderWord = (word: string, index: number) => {
    const [firstCharacter] = word;
    if (firstCharacter === '@' || firstCharacter === '#') {
      // Only logs the tap. The posts of this app have another card, whose mentions open a profile.
      const kind = firstCharacter === '@' ? 'mention' : 'hashtag';
      return (
        <QVText
          key={index}
          style={sheet[kind]}
          onPress={() => console.debug(`pressed on ${word} ${kind} of ${activity.id}`)}
        >
          {`${word} `}
        </QVText>
      );
    }
    if (hasPreview && /https?:\/\/\S/i.test(word)) {
      const label = word.length > MAX_URL_LENGTH ? `${word.slice(0, MAX_URL_LENGTH)}...` : word;
      return (
        <QVText key={index} role="link" style={sheet.url} onPress={() => openWebPage(og?.url)}>
          {`${label} `}
        </QVText>
      );
    }
    return `${word} `;
  };
  return <QVText style={sheet.content}>{text.split(' ').map(renderWord)}</QVText>;
}
