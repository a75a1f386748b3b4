/*
 * Shows avatars in one horizontal row by giving `ReactionList` an avatar as the renderer of a
 * reaction, with pagination switched off. A reaction without a profile image still gets its
 * `Avatar`.
 */
import { memo } from 'react';
import { Pressable } from 'react-native';
import { Avatar } from '@/components/feeds/cards/Avatar';
import { ReactionList, type ReactionListProps } from '../ReactionList';
import { SectionHeader } from './SectionHeader';

/**
 * Another `reactionKind` changes which reactions are listed, but the heading stays "Likes".
 */
type Props = Pick<ReactionListProps, 'activityId' | 'activityPath'> & { reactionKind?: string };

/** The avatars of everyone who liked an activity. Must be rendered inside a `Feed`. */
export const LikeList = memo(({ reactionKind = 'like', ...props }: Props) => (
  <ReactionList
    {...props}
    reactionKind={reactionKind}
    noPagination
    flatListProps={{ horizontal: true }}
    Reaction={({ reaction }) => (
      <Pressable>
        <Avatar source={reaction.user?.data?.profileImage} size={25} noShadow />
      </Pressable>
    )}
  >
    <SectionHeader>Likes</SectionHeader>
  </ReactionList>
));
