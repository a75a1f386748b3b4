import { mergeDeep } from '@/resources/mergeDeep';
import { editionImages } from './editionImages';
import { sharedImages } from './sharedImages';

// In browsers, all modules that import an image share one object, so this merges into copies.
export const images = mergeDeep(mergeDeep({}, sharedImages), editionImages);
