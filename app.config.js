// What of the phones' projects differs between builds (docs/stores.md); the rest stands in app.json.
const firebaseFiles = require('./firebaseFiles');

const DEFAULT_ID = 'example.telvo.app';
const FIREBASE_PLUGINS = ['app', 'crashlytics', 'messaging', 'perf'];
const FIREBASE_PODS = [
  ...['RNFBApp', 'RNFBAnalytics', 'RNFBCrashlytics', 'RNFBFirestore'],
  ...['RNFBInAppMessaging', 'RNFBMessaging', 'RNFBPerf', 'RNFBRemoteConfig'],
];

module.exports = ({ config }) => {
  const shopUrl = process.env.EXPO_PUBLIC_COMMERCE_URL ?? process.env.EXPO_PUBLIC_SHOP_URL ?? 'http://localhost:4000';
  const webShopUrl = process.env.EXPO_PUBLIC_WEB_SHOP_URL ?? '';
  const host = webShopUrl.startsWith('https://') && new URL(webShopUrl).hostname;
  const links = {
    action: 'VIEW',
    autoVerify: true,
    category: ['BROWSABLE', 'DEFAULT'],
    data: { scheme: 'https', host },
  };
  const building = {
    android: { usesCleartextTraffic: shopUrl.startsWith('http:') },
    ios: {
      // Without it iOS ends an app that Xcode 27 has built.
      enableSceneSupport: true,
      ...(firebaseFiles && { useFrameworks: 'static', forceStaticLinking: FIREBASE_PODS }),
    },
  };

  return {
    ...config,
    android: {
      ...config.android,
      package: process.env.EXPO_PUBLIC_ANDROID_APPLICATION_ID || DEFAULT_ID,
      googleServicesFile: firebaseFiles?.android,
      ...(host && { intentFilters: [links] }),
    },
    ios: {
      ...config.ios,
      bundleIdentifier: process.env.EXPO_PUBLIC_IOS_BUNDLE_ID || DEFAULT_ID,
      googleServicesFile: firebaseFiles?.ios,
      ...(host && { associatedDomains: [`applinks:${host}`] }),
    },
    plugins: [
      ...config.plugins,
      ['expo-build-properties', building],
      ...(firebaseFiles ? FIREBASE_PLUGINS.map((name) => `@react-native-firebase/${name}`) : []),
    ],
  };
};
