import type { ImageRequireSource } from 'react-native';

/** A group of pictures that keeps its names, although `require` has no type of its own. */
export const pictures = <Name extends string>(group: Record<Name, ImageRequireSource>) => group;
