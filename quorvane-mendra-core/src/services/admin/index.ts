export * from './cacheService';
export * from './chatGroupAdminService';
export * from './dashboardService';
export * from './featureFlagService';
export * from './migrationService';
