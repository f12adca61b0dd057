// What every `import()` calls. In the browser the pages share much code that the first screen can do without; the
// build marks it in index.html instead of loading it there, and it comes here, before the first page that is asked for.
const importModule = require('expo/internal/async-require-module');

let sharedCode;

function loadSharedCode() {
  sharedCode ??= new Promise((resolve, reject) => {
    const mark = document.querySelector('script[type="shared-code"]');
    if (!mark) return resolve();
    const script = document.createElement('script');
    script.src = mark.src;
    script.onload = resolve;
    script.onerror = () => {
      sharedCode = undefined;
      script.remove();
      reject(new Error('The code that the pages share did not come'));
    };
    document.head.append(script);
  });
  return sharedCode;
}

const load =
  process.env.EXPO_OS === 'web' ? (...module) => loadSharedCode().then(() => importModule(...module)) : importModule;

module.exports = Object.assign((...module) => load(...module), importModule);
