import { constants } from '@/resources/constants';

interface Size {
  width: number;
  height: number;
}

const {
  MESSAGE_IMAGE_MAX_WIDTH,
  MESSAGE_IMAGE_MAX_HEIGHT: maxHeight,
  MESSAGE_IMAGE_MIN_WIDTH: minWidth,
  MESSAGE_IMAGE_MIN_HEIGHT: minHeight,
} = constants;

/**
 * Returns the size of the area for an image in a conversation. Its proportions may differ from the image's: if a tall image
 * exceeds `maxWidth`, its height isn't scaled by the same factor as its width. So the image needs `contentFit="contain"`.
 */
export function fitImage(image: Size, maxWidth: number = MESSAGE_IMAGE_MAX_WIDTH): Size {
  let width = maxWidth;
  let height: number = maxHeight;
  let scale = 1;
  if (image.width >= image.height) {
    scale = maxWidth / image.width;
    height = image.height * scale;
  } else if (image.width < image.height) {
    scale = maxHeight / image.height;
    width = image.width * scale;
  }
  if (width > maxWidth) {
    width = maxWidth;
    height = Math.min(height * scale, maxHeight);
  }
  if (height > maxHeight) {
    height = maxHeight;
    width = Math.min(width * scale, maxWidth);
  }
  return {
    width: Math.trunc(Math.max(width, minWidth)),
    height: Math.trunc(Math.max(height, minHeight)),
  };
}
