/** Changes a generated file. A new version of the kits may write it differently: then the build stops here. */
module.exports = (file, found, text) => {
  if (!file.contents.includes(found)) throw new Error(`${file.path} holds no “${found.trim()}”`);
  return { ...file, contents: file.contents.replace(found, () => text) };
};
