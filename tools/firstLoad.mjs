import { randomUUID } from 'node:crypto';
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { SourceMapConsumer } from 'source-map-js';
import { bin, expoEnv, inRoot, runQuietly } from './machine.mjs';

/** The package that a source belongs to, or the room of the app. */
const ownerOf = (source) =>
  /.*node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(source)?.[1] ?? /\bsrc\/[^/]+/.exec(source)?.[0] ?? 'the rest';

function measure(sizes, script, map) {
  const lines = script.split('\n');
  let last;
  const add = (end) => {
    if (!last?.source) return;
    const owner = ownerOf(last.source);
    sizes.set(owner, (sizes.get(owner) ?? 0) + end - last.generatedColumn);
  };
  new SourceMapConsumer(JSON.parse(map)).eachMapping((mapping) => {
    const isSameLine = mapping.generatedLine === last?.generatedLine;
    if (last) add(isSameLine ? mapping.generatedColumn : lines[last.generatedLine - 1].length);
    last = mapping;
  });
  add(lines.at(-1).length);
}

/** What the scripts that the browser's page asks for are made of: [package or room, bytes], the largest first. */
export async function firstLoadModules() {
  const folder = inRoot('dist', randomUUID());
  try {
    const args = [inRoot(bin.expo), 'export', '--platform', 'web', '--source-maps', '--output-dir', folder];
    const { ok, output } = await runQuietly(args, expoEnv);
    if (!ok) throw new Error(output.trim());
    const page = readFileSync(`${folder}/index.html`, 'utf8');
    const sizes = new Map();
    for (const [, script] of page.matchAll(/<script src="([^"]+)"/g)) {
      // Later pages share it, and the first of them loads it.
      if (script.includes('/__common-')) continue;
      const maps = readdirSync(folder, { recursive: true });
      if (!maps.includes(`${script.slice(1)}.map`)) continue;
      measure(sizes, readFileSync(folder + script, 'utf8'), readFileSync(`${folder}${script}.map`, 'utf8'));
    }
    return [...sizes].sort(([, one], [, other]) => other - one);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}
