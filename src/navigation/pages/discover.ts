export { ToComePage as BookmarksContainer } from '../ToComePage';
export { ToComePage as DiscoverAllPodcastsContainer } from '../ToComePage';
export { ToComePage as DiscoverCategoryContainer } from '../ToComePage';
export { ToComePage as DiscoverCategoryListContainerWrapper } from '../ToComePage';
export { ToComePage as NowPlayingModalContainer } from '../ToComePage';
export { ToComePage as PodcastDetailContainer } from '../ToComePage';
