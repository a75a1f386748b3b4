export { BookmarksContainer } from '@/screens/bookmarks/BookmarksContainer';
export { DiscoverAllPodcastsContainer } from '@/screens/discover/DiscoverAllPodcastsContainer';
export { DiscoverCategoryContainer } from '@/screens/discover/DiscoverCategoryContainer';
export { DiscoverCategoryListContainerWrapper } from '@/screens/discover/DiscoverCategoryListContainerWrapper';
export { NowPlayingModalContainer } from '@/screens/podcasts/NowPlayingModalContainer';
export { PodcastDetailContainer } from '@/screens/podcasts/PodcastDetailContainer';
