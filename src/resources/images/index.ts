import { mergeDeep } from '@/resources/mergeDeep';
import { editionImages } from './editionImages';
import { sharedImages } from './sharedImages';

// In the browser a picture is a record that all who require its file share: merge into copies.
export const images = mergeDeep(mergeDeep({}, sharedImages), editionImages);
