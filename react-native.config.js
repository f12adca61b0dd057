// Firebase's native modules do not build without their configuration files, so they are linked only with them.
const firebaseFiles = require('./firebaseFiles');
const { dependencies } = require('./package.json');

const unlinked = Object.keys(dependencies)
  .filter((name) => !firebaseFiles && name.startsWith('@react-native-firebase/'))
  .map((name) => [name, { platforms: { android: null, ios: null } }]);

module.exports = { dependencies: Object.fromEntries(unlinked) };
