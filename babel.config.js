module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  // Jest runs the code as CommonJS, which needs `require()` instead of `import()`.
  plugins: api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [],
});
