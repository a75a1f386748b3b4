export * from './authService';
export * from './deviceService';
export * from './passkeyService';
export * from './passkeyTypes';
export * from './phonePasscodeService';
export * from './sessionHelpers';
