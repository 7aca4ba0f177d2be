/**
 * Gives every field its first value. The preset drops fields that are only declared, and MobX doesn't watch what isn't there
 * when an object is made; Node, which runs the tests, keeps them.
 */
const keepFields = ({types: t}) => ({
  visitor: {
    // At the class itself, since that is where the preset drops them.
    Class({node}, {filename}) {
      if (filename?.includes('node_modules')) return;
      for (const field of node.body.body) {
        if (t.isClassProperty(field) && !field.value) field.value = t.unaryExpression('void', t.numericLiteral(0));
      }
    },
  },
});

module.exports = api => {
  api.cache(true);
  return {presets: ['babel-preset-expo'], plugins: [keepFields]};
};
