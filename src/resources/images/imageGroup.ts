import type { ImageRequireSource } from 'react-native';

/** Groups images and keeps their names in the type, although `require` is untyped. */
export const imageGroup = <Name extends string>(group: Record<Name, ImageRequireSource>) => group;
