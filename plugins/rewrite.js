/** Replaces a piece of a generated file. Throws if a new version of Expo or React Native generates something else. */
module.exports = (file, search, replacement) => {
  if (!file.contents.includes(search))
    throw new Error(`${file.path} doesn’t contain “${search.trim()}”`);
  return { ...file, contents: file.contents.replace(search, () => replacement) };
};
