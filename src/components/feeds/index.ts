// The feed kit: lists of posts and notifications, and what they are drawn with.
export { StreamApp } from './StreamApp';
export { FlatFeed, type FlatFeedHandle, type FlatFeedRow } from './FlatFeed';
export {
  NotificationFeed,
  type NotificationFeedHandle,
  type NotificationRow,
} from './NotificationFeed';
export { FeedSkeleton } from './states/FeedSkeleton';
export { NewActivitiesNotification } from './NewActivitiesNotification';
export { ReactionList } from './ReactionList';
export { SinglePost } from './SinglePost';

export { Activity } from './cards/Activity';
export { Avatar } from './cards/Avatar';
export { Card } from './cards/Card';
export { FollowButton } from './cards/FollowButton';
export { UploadImage } from './cards/UploadImage';
export { UrlPreview } from './cards/UrlPreview';
export { UserBar } from './cards/UserBar';
export { UserCard } from './cards/UserCard';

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

export { buildStylesheet, getStyle, updateStyle } from './styles/buildStylesheet';
export { humanizeTimestamp } from './humanizeTimestamp';
