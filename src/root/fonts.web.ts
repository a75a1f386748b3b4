import { useEffect, useState } from 'react';
import { pause } from '@/platform/pause';

/** The web page has asked for them already: see `public/fonts`. */
const faces = ['Roboto-Regular', 'Roboto-Medium', 'Roboto-Bold'];

/** On a line so slow the texts come in another face first. */
const PATIENCE = 3000;

const arrived = Promise.race([
  Promise.all(faces.map((face) => document.fonts.load(`16px ${face}`))),
  pause(PATIENCE),
]).catch(() => {});

/** Whether texts can be drawn. */
export function useFaces(): boolean {
  const [areThere, setAreThere] = useState(false);
  useEffect(() => {
    void arrived.then(() => setAreThere(true));
  }, []);
  return areThere;
}
