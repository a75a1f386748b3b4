export * from './myUserService';
export * from './profilePhotoService';
export * from './userAdminService';
export * from './userService';
export * from './usernameService';
