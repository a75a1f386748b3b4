// All feed components: lists of posts and notifications, and their building blocks.
export { StreamApp } from '@/components/feeds/StreamApp';
export { FlatFeed, type FlatFeedHandle, type FlatFeedRow } from '@/components/feeds/FlatFeed';
export {
  NotificationFeed,
  type NotificationFeedHandle,
  type NotificationRow,
} from '@/components/feeds/NotificationFeed';
export { FeedSkeleton } from '@/components/feeds/states/FeedSkeleton';
export { NewActivitiesNotification } from '@/components/feeds/NewActivitiesNotification';
export { ReactionList } from './ReactionList';
export { SinglePost } from './SinglePost';

export { Activity } from '@/components/feeds/cards/Activity';
export { Avatar } from '@/components/feeds/cards/Avatar';
export { Card } from '@/components/feeds/cards/Card';
export { FollowButton } from '@/components/feeds/cards/FollowButton';
export { UploadImage } from '@/components/feeds/cards/UploadImage';
export { UrlPreview } from './UrlPreview';
export { UserBar } from '@/components/feeds/cards/UserBar';
export { UserCard } from './UserCard';

export { BackButton } from './reactions/BackButton';
export { CommentBox } from './reactions/CommentBox';
export { CommentItem } from './reactions/CommentItem';
export { CommentList } from './reactions/CommentList';
export { CommentsContainer } from './reactions/CommentsContainer';
export { IconBadge } from './reactions/IconBadge';
export { LikeButton } from './reactions/LikeButton';
export { LikeList } from './reactions/LikeList';
export { ReactionIcon, ReactionToggleIcon } from './reactions/ReactionIcon';
export { ReactionIconBar } from './reactions/ReactionIconBar';
export { SectionHeader } from './reactions/SectionHeader';

export { buildStylesheet, getStyle, updateStyle } from '@/components/feeds/styles/buildStylesheet';
export { humanizeTimestamp } from '@/components/feeds/humanizeTimestamp';
