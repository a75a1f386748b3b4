import type { StyleProp, TextStyle } from 'react-native';
import { HyperlinkText } from '@/components/text/HyperlinkText';
import { TextMention } from '@/components/text/TextMention';
import { highlightMentionsInText, type Mention } from '@/lib/mentions';
import { useOpened } from '@/platform/useOpened';
import { isAndroid, isTablet } from '@/resources/device';
import { useMemberLists } from '../useMemberLists';
import { LimitedLines } from './LimitedLines';
import { SeeMore } from './SeeMore';
import { cutAtBlank } from './cutAtBlank';

interface Props<Member extends Mention> {
  text: string;
  /** The mentioned members. */
  users?: readonly Member[];
  onPressMention?: (member: Member) => void;
  onPressLink?: (address: string, text: string) => void;
  style?: StyleProp<TextStyle>;
  selectable?: boolean;
  /** The text ends there for good. */
  numberOfLines?: number;
  /** From here on a long text waits for "See More": by its lines on tablets and Android, by its length on iPhones. */
  tabletTruncateLineNumber?: number;
  phoneTruncateCharNumber?: number;
}

/** A text in which members and addresses can be pressed. Mentions of members who are blocked stay plain text. */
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
  const { blockedUserIds, blockedByUserIds } = useMemberLists();
  const [isOpen, open] = useOpened(text);
  const excludedIds = [...blockedUserIds, ...blockedByUserIds];

  const pieces = (written: string) =>
    highlightMentionsInText(written, users, { excludedIds }).text.map((run) =>
      typeof run === 'string' ? (
        run
      ) : (
        <TextMention key={run.id} onPress={() => onPressMention?.(run.member)}>
          {run.text}
        </TextMention>
      ),
    );
  const shared = { onPressLink, style };

  if (isAndroid || (isTablet && tabletTruncateLineNumber > 0)) {
    return (
      // Another text is measured anew.
      <LimitedLines
        key={text.length}
        limit={tabletTruncateLineNumber || numberOfLines}
        canOpen={tabletTruncateLineNumber > 0}
        text={text}
        {...shared}
        selectable={selectable}
      >
        {pieces(text)}
      </LimitedLines>
    );
  }
  const isLong = phoneTruncateCharNumber > 0 && text.length > phoneTruncateCharNumber;
  if (isLong && !isTablet && !isOpen) {
    return (
      <HyperlinkText {...shared}>
        {pieces(`${cutAtBlank(text, phoneTruncateCharNumber)} `)}
        <SeeMore onPress={open} />
      </HyperlinkText>
    );
  }
  return (
    <HyperlinkText {...shared} selectable={selectable} numberOfLines={numberOfLines || undefined}>
      {pieces(text)}
    </HyperlinkText>
  );
}
