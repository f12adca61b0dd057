import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { SourceMapConsumer } from 'source-map-js';
import type { Platform } from './native/device';
import { SCRIPT_NAME } from './native/engine';

export const ROOT = join(__dirname, '../..');

/** A platform's production bundle, which is built when there is no fresh one. */
export function bundleOf(platform: Platform) {
  const told = execFileSync(process.execPath, ['tools/build.mjs', platform, '--no-bytecode'], { cwd: ROOT });
  const folder = String(told).split(`${platform}: `).at(-1)!.trim();
  const file = join(
    folder,
    JSON.parse(readFileSync(join(folder, 'metadata.json'), 'utf8')).fileMetadata[platform].bundle,
  );
  let map: SourceMapConsumer | undefined;

  return {
    script: readFileSync(file, 'utf8'),
    /** Puts files and lines of the source in place of a stack's places in the bundle. */
    withSources: (text: string) =>
      text.replace(new RegExp(`${SCRIPT_NAME}:(\\d+):(\\d+)`, 'g'), (place, line, column) => {
        map ??= new SourceMapConsumer(JSON.parse(readFileSync(`${file}.map`, 'utf8')));
        const found = map.originalPositionFor({ line: Number(line), column: Math.max(Number(column) - 1, 0) });
        return found.source ? `${found.source.replace(/^\//, '')}:${found.line}` : place;
      }),
  };
}
