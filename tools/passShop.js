const { request } = require('node:http');

/** What Expo answers after the bundler. */
const EXPOS_OWN = /^\/(favicon\.ico|_expo\/)/;

/**
 * Passes to the local shop what the bundler does not answer, so that app and shop have one address: a browser lets
 * the app watch a card page only of its own origin.
 */
module.exports = (shopUrl) => (bundler) => (asked, reply, next) =>
  bundler(asked, reply, (error) => {
    if (error || EXPOS_OWN.test(asked.url)) return next(error);
    const { method, headers, url: path } = asked;
    const passed = request(shopUrl, { method, headers, path, agent: false }, (answer) => {
      // An address that somebody opens and the shop does not know is one of the app's own.
      if (answer.statusCode === 404 && headers.accept?.includes('text/html') && isJson(answer)) {
        answer.resume();
        return next();
      }
      reply.writeHead(answer.statusCode, answer.headers).flushHeaders();
      answer.on('error', () => reply.destroy()).pipe(reply);
    });
    passed.on('error', () => reply.destroy());
    reply.on('close', () => passed.destroy());
    asked.pipe(passed);
  });

const isJson = ({ headers }) => headers['content-type']?.startsWith('application/json');
