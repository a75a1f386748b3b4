/*
 * Draws a pressable icon with a reaction count as its label. `ReactionToggleIcon` just picks one
 * of two icons from the member's own reactions and leaves the label, layout and press handling to
 * `ReactionIcon`.
 */
import { Pressable } from 'react-native';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';
import { Image, type ImageProps } from '@/platform/Image';
import type { ReactionCounts, ReactionsByKind } from '@/services/feeds/types';

interface Label {
  count: number;
  labelSingle?: string;
  labelPlural?: string;
}

interface Props extends Omit<Label, 'count'> {
  /**
   * Without counts there is no label. Counts that lack `kind` are shown as 0.
   */
  counts?: ReactionCounts | null;
  kind?: string;
  icon?: ImageProps['source'];
  /**
   * A height or width of 0 counts as not set, so the size from the stylesheet remains.
   */
  height?: number;
  width?: number;
  onPress?: () => void;
  labelFunction?: (label: Label) => string;
  styles?: StyleOverrides;
}

function formatLabel({ count, labelSingle, labelPlural }: Label): string {
  // With "like" and "likes", 1 gives "1 like" and 0 gives "0 likes". If the matching word is
  // missing, the number stands alone.
  const word = count === 1 ? labelSingle : labelPlural;
  return word ? `${count} ${word}` : String(count);
}

/** An icon with the number of reactions of one kind. */
export function ReactionIcon({
  counts,
  kind,
  icon,
  height,
  width,
  onPress,
  labelSingle,
  labelPlural,
  labelFunction = formatLabel,
  styles,
}: Props) {
  const { container, image, text } = buildStylesheet('reactionIcon', styles);
  const label =
    counts && kind ? labelFunction({ count: counts[kind] ?? 0, labelSingle, labelPlural }) : null;
  // Screen readers get the label, or the kind if there is no label. The image itself is hidden
  // from them.
  return (
    <Pressable role="button" aria-label={label ?? kind} onPress={onPress} style={container}>
      <Image
        source={icon}
        accessible={false}
        style={[image, height ? { height } : null, width ? { width } : null]}
      />
      {label === null ? null : <QVText style={text}>{label}</QVText>}
    </Pressable>
  );
}

interface ToggleProps extends Omit<Props, 'icon'> {
  activeIcon?: ImageProps['source'];
  inactiveIcon?: ImageProps['source'];
  own_reactions?: ReactionsByKind | null;
}

/** A `ReactionIcon` with a different icon if the member has reacted. */
export function ReactionToggleIcon({
  activeIcon,
  inactiveIcon,
  own_reactions: ownReactions,
  kind = 'like',
  ...props
}: ToggleProps) {
  // A missing kind and an empty array both mean that the member has not reacted.
  const isActive = (ownReactions?.[kind]?.length ?? 0) > 0;
  return <ReactionIcon {...props} kind={kind} icon={isActive ? activeIcon : inactiveIcon} />;
}
