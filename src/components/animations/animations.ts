import passwordEye from './passwordEye.json';

/** The app's vector animations: documents in the bodymovin form. */
export const animations = { passwordEye };
