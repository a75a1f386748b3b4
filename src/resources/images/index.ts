import { mergeDeep } from '@/resources/mergeDeep';
import { editionImages } from './editionImages';
import { sharedImages } from './sharedImages';

// Merges into copies: in browsers, an image is one object for all names that use the same file.
export const images = mergeDeep(mergeDeep({}, sharedImages), editionImages);
