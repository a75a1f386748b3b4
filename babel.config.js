/** Replaces `import()` with `require()` for Jest, which runs the app as CommonJS modules. */
const replaceDynamicImport = ({ template }) => ({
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
      // For phones, the code of animations includes its source as a string. Browsers don't need it.
      ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
      ...(api.env('test') ? [replaceDynamicImport] : []),
    ],
  };
};
