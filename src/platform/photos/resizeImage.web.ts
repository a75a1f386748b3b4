import type { Size } from './resizeImage';

/** Draws the image directly at its final size: on iOS, a canvas as large as a camera photo may stay black. */
export async function resizeImage(uri: string, { width, height }: Size) {
  const image = new Image();
  await new Promise((resolve, reject) => {
    image.addEventListener('load', resolve);
    image.addEventListener('error', reject);
    image.src = uri;
  });
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The browser draws no pictures');
  context.imageSmoothingQuality = 'high';
  context.fillStyle = 'white'; // transparent areas would turn black
  context.fillRect(0, 0, width, height);
  context.drawImage(image, 0, 0, width, height);
  // An object URL would become invalid when the page reloads.
  return { path: canvas.toDataURL('image/jpeg', 0.9), width, height };
}
