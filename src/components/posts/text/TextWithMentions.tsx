import { useWindowDimensions, type StyleProp, type TextStyle } from 'react-native';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { TextMention } from '@/components/text/TextMention';
import { highlightMentionsInText, type Mention } from '@/lib/mentions';
import { useOpenedItem } from '@/platform/useOpenedItem';
import { isAndroid, isTablet, useFontScale } from '@/resources/device';
import { useModerationLists } from '../useModerationLists';
import { LimitedLines } from './LimitedLines';
import { SeeMore } from './SeeMore';
import { truncateAtSpace } from './truncateAtSpace';

interface Props<Member extends Mention> {
  text: string;
  /** The mentioned members. */
  users?: readonly Member[];
  onPressMention?: (member: Member) => void;
  onPressLink?: (url: string, text: string) => void;
  style?: StyleProp<TextStyle>;
  selectable?: boolean;
  /** Truncates the text after this many lines, without "See More". */
  numberOfLines?: number;
  /** Longer texts end with "See More". The limit counts lines on tablets and Android phones, and characters elsewhere. */
  tabletTruncateLineNumber?: number;
  phoneTruncateCharNumber?: number;
}

/** Text with tappable mentions and links. Mentions of blocked members stay plain text. */
export function TextWithMentions<Member extends Mention>({
  text,
  users,
  onPressMention,
  onPressLink,
  style,
  selectable = true,
  numberOfLines = 0,
  tabletTruncateLineNumber = 0,
  phoneTruncateCharNumber = 0,
}: Props<Member>) {
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  const { blockedUserIds, blockedByUserIds } = useModerationLists();
  const [isOpen, open] = useOpenedItem(text);
  const excludedIds = [...blockedUserIds, ...blockedByUserIds];

  const renderMentions = (content: string) =>
    highlightMentionsInText(content, users, { excludedIds }).text.map((segment) =>
      typeof segment === 'string' ? (
        segment
      ) : (
        <TextMention key={segment.id} onPress={() => onPressMention?.(segment.member)}>
          {segment.text}
        </TextMention>
      ),
    );
  const sharedProps = { onPressLink, style };

  if (isAndroid || (isTablet && tabletTruncateLineNumber > 0)) {
    return (
      // The key resets the measured line count when the length or size of the text changes, or the width of the window.
      <LimitedLines
        key={[text.length, fontScale, width].join()}
        limit={tabletTruncateLineNumber || numberOfLines}
        canExpand={tabletTruncateLineNumber > 0}
        text={text}
        {...sharedProps}
        selectable={selectable}
      >
        {renderMentions(text)}
      </LimitedLines>
    );
  }
  const isLong = phoneTruncateCharNumber > 0 && text.length > phoneTruncateCharNumber;
  if (isLong && !isTablet && !isOpen) {
    return (
      <HyperlinkText {...sharedProps}>
        {renderMentions(`${truncateAtSpace(text, phoneTruncateCharNumber)} `)}
        <SeeMore onPress={open} />
      </HyperlinkText>
    );
  }
  return (
    <HyperlinkText
      {...sharedProps}
      selectable={selectable}
      numberOfLines={numberOfLines || undefined}
    >
      {renderMentions(text)}
    </HyperlinkText>
  );
}
