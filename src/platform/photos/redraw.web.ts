import type { Size } from './redraw';

/** Drawn at once in its final size: on iPhones a canvas as large as a camera's photo may stay black. */
export async function redraw(uri: string, { width, height }: Size) {
  const picture = new Image();
  await new Promise((resolve, reject) => {
    picture.addEventListener('load', resolve);
    picture.addEventListener('error', reject);
    picture.src = uri;
  });
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The browser draws no pictures');
  pen.imageSmoothingQuality = 'high';
  pen.fillStyle = 'white'; // what is transparent would be black
  pen.fillRect(0, 0, width, height);
  pen.drawImage(picture, 0, 0, width, height);
  // The browser's own address for it would be gone after a reload.
  return { path: canvas.toDataURL('image/jpeg', 0.9), width, height };
}
