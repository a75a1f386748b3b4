/** Jest runs the app as CommonJS modules, which know no `import()`. */
const requireLater = ({ template }) => ({
  visitor: {
    Import({ parentPath }) {
      const [path] = parentPath.node.arguments;
      parentPath.replaceWith(
        template.expression('Promise.resolve().then(() => require(PATH))')({ PATH: path }),
      );
    },
  },
});

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { worklets: !isWeb }]],
    plugins: [
      // Animated code carries its own source text along for phones. A browser has no use for it.
      ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
      ...(api.env('test') ? [requireLater] : []),
    ],
  };
};
