export { ToComePage as SearchContainerWrapper } from '../ToComePage';
