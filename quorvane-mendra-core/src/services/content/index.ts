export * from './articleService';
export * from './buildCategoryCommunityList';
export * from './codeTables';
export * from './insertAds';
export * from './podcastService';
export * from './userTestimonialService';
