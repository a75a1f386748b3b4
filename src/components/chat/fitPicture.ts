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
 * The box of a picture in a conversation. It needn't have the picture's proportions: a tall picture that is too wide for
 * the window stands in a lower box than it could fill.
 */
export function fitPicture(picture: Size, maxWidth: number = MESSAGE_IMAGE_MAX_WIDTH): Size {
  let width = maxWidth;
  let height: number = maxHeight;
  let scale = 1;
  if (picture.width >= picture.height) {
    scale = maxWidth / picture.width;
    height = picture.height * scale;
  } else if (picture.width < picture.height) {
    scale = maxHeight / picture.height;
    width = picture.width * scale;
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
