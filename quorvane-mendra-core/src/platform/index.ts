export * from './Platform';
export * from './PlatformOrigin';
export * from './currentPlatform';
export * from './webStore';
