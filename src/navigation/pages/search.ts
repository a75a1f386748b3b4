export { SearchContainerWrapper } from '@/screens/search/SearchContainerWrapper';
