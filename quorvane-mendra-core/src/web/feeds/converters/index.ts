export * from './badges';
export { getBlockedActivityType, updateActivityTypeForBlockedActivities } from './blocked';
export * from './comments';
export * from './pages';
export {
  getImageData,
  getLoveUsers,
  getMentions,
  getOpenGraphData,
  getOwnReactionCounts,
  getReactionCounts,
  getVideoData,
} from './parts';
export * from './permissions';
export type * from './records';
export * from './roleHandles';
export * from './threads';
