const { unstable_transformerPath } = require('expo/metro-config');

const worker = require(unstable_transformerPath);

/** All icons are smaller, all illustrations larger. */
const MAX_ICON_BYTES = 1024;

/** Shown when there is no connection, so it can't be loaded then. */
const offlineIllustration = 'noConnection.svg';

/** Includes icons in the browser build's code, so that buttons aren't blank on a poor connection. */
function transform(config, projectRoot, filename, data, options) {
  const isIcon = filename.endsWith('.svg') && data.length <= MAX_ICON_BYTES;
  const shouldInline = isIcon || filename.endsWith(offlineIllustration);
  const size = shouldInline && /viewBox="0 0 (\d+) (\d+)"/.exec(data);
  if (!size || options.platform !== 'web') {
    return worker.transform(config, projectRoot, filename, data, options);
  }
  const image = {
    uri: `data:image/svg+xml,${encodeURIComponent(data)}`,
    width: Number(size[1]),
    height: Number(size[2]),
  };
  const code = Buffer.from(`module.exports = ${JSON.stringify(image)};`);
  return worker.transform(config, projectRoot, filename, code, { ...options, type: 'module' });
}

module.exports = { ...worker, transform };
