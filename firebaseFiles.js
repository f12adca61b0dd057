/* global __dirname */
const { existsSync } = require('node:fs');
const { join } = require('node:path');

const files = { android: './google-services.json', ios: './GoogleService-Info.plist' };

/** Firebase is part of the phones' projects only with both of its files; else the app uses the local shop for it. */
module.exports = Object.values(files).every((file) => existsSync(join(__dirname, file))) ? files : null;
