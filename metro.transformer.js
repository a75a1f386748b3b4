const { unstable_transformerPath } = require('expo/metro-config');

const worker = require(unstable_transformerPath);

/** In bytes. Icons are below it, drawings above. */
const LARGEST = 1024;

/** Shown when nothing can be fetched, this one included. */
const drawingOffline = 'noConnection.svg';

/** The browser gets icons together with the code that shows them, so that no weak connection leaves buttons blank. */
function transform(config, projectRoot, filename, data, options) {
  const isIcon = filename.endsWith('.svg') && data.length <= LARGEST;
  const isBuiltIn = isIcon || filename.endsWith(drawingOffline);
  const size = isBuiltIn && /viewBox="0 0 (\d+) (\d+)"/.exec(data);
  if (!size || options.platform !== 'web') {
    return worker.transform(config, projectRoot, filename, data, options);
  }
  const picture = {
    uri: `data:image/svg+xml,${encodeURIComponent(data)}`,
    width: Number(size[1]),
    height: Number(size[2]),
  };
  const code = Buffer.from(`module.exports = ${JSON.stringify(picture)};`);
  return worker.transform(config, projectRoot, filename, code, { ...options, type: 'module' });
}

module.exports = { ...worker, transform };
