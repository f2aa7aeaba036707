module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  // Jest runs CommonJS: import() has to become a require().
  plugins: api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [],
});
